import { webAddress } from './links';

export const MENTION = 'span[rel="deep-link-user"]';

const FORMATTING = /^(b|strong|i|em|u|s|small|sub|sup|br|p|div|blockquote|ul|ol|li)$/;
/** These tags keep their own line, but must not add to the page's outline. */
const OTHER_BLOCKS = /^(h[1-6]|tr|pre)$/;
/** The content of these tags is not text for the reader. */
const UNREADABLE = /^(script|style|title|iframe|object|noscript|noembed|noframes|textarea|select|svg|math)$/;

/** Rebuilds markup from the server with nothing but its text, formatting, web links and mentions. No attribute is copied unchecked. */
export function safeMarkup(markup: string): Node[] {
  // Most comments are plain text, and a feed shows many.
  if (!/[<&]/.test(markup)) return markup ? [document.createTextNode(markup)] : [];
  // Inside a `<template>` no script runs and nothing is fetched.
  const template = document.createElement('template');
  template.innerHTML = markup;
  return copyChildren(template.content);
}

function copyChildren(parent: Node): Node[] {
  return [...parent.childNodes].flatMap(node => {
    if (node.nodeType === Node.TEXT_NODE) return document.createTextNode(node.textContent ?? '');
    // A form's fields can shadow its DOM properties, so its tag name cannot be trusted.
    if (node instanceof HTMLFormElement || !(node instanceof Element) || UNREADABLE.test(node.localName)) return [];
    const copy = emptyCopy(node);
    const children = copyChildren(node);
    copy?.append(...children);
    return copy ?? children;
  });
}

function emptyCopy(element: Element): HTMLElement | undefined {
  const tag = element.localName;
  if (FORMATTING.test(tag)) return create(tag);
  if (OTHER_BLOCKS.test(tag)) return create('div');
  if (tag === 'a') {
    const target = element.getAttribute('href')?.trim() ?? '';
    // A relative address has no host to visit.
    const href = /^\w/.test(target) && webAddress(target);
    return href ? create('a', { href }) : undefined;
  }
  const username = element.matches(MENTION) && element.querySelector('strong[title]')?.getAttribute('title');
  return username ? create('span', { rel: 'deep-link-user', role: 'link', tabindex: '0', title: username }) : undefined;
}

function create(tag: string, attributes: Record<string, string> = {}): HTMLElement {
  const element = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value);
  return element;
}
