import { safeMarkup } from './safe-markup';

function drawn(markup: string): string {
  const host = document.createElement('div');
  host.append(...safeMarkup(markup));
  return host.innerHTML;
}

describe('markup from the server', () => {
  it.each([
    ['formatting', '<p>A <b>fine</b><br /><em>ale</em> &amp; 1 < 2</p>', '<p>A <b>fine</b><br><em>ale</em> &amp; 1 &lt; 2</p>'],
    ['a heading', '<h1>Big</h1><font size="7">news</font>', '<div>Big</div>news'],
    ['attributes', '<p class="first-picture" style="position:fixed" id="x" onclick="run()" slot="fixed">Hi</p>', '<p>Hi</p>'],
    ['a link', '<a class="first-picture" target="_top" href="https://a.example/">A</a>', '<a href="https://a.example/">A</a>'],
    ['a link without a scheme', '<a href="www.a.example">A</a>', '<a href="http://www.a.example">A</a>'],
    ['a link to a script', '<a href=" JavaScript:run()">A</a><a href="data:text/html,x">B</a>', 'AB'],
    ['a link into the app', '<a href="#/settings">A</a><a href="/v4/ping">B</a><a href="quorvel://beer/1">C</a><a>D</a>', 'ABCD'],
    ['scripts and styles', '<script>run()</script><style>*{display:none}</style><svg><a href="x">A</a></svg>Hi', 'Hi'],
    ['what would be fetched', '<img src="x" onerror="run()"><iframe src="x"></iframe><base href="//a.example">Hi', 'Hi'],
    ['a form', '<form action="//a.example">Password <input name="localName"><input name="childNodes"></form>Hi', 'Hi'],
    ['controls of the app', '<ion-modal is-open="true"><button>Hi</button></ion-modal><!-- note -->', 'Hi'],
    [
      'a mention',
      '<span rel="deep-link-user" class="btn"><strong title="joe">Joe</strong></span>',
      '<span rel="deep-link-user" role="link" tabindex="0" title="joe"><strong>Joe</strong></span>',
    ],
    ['a mention of nobody', '<span rel="deep-link-user">Joe</span>', 'Joe'],
  ])('%s', (_, markup, expected) => expect(drawn(markup)).toBe(expected));
});
