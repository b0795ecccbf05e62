/** The build reads drawings as text: see `loader` in angular.json. */
declare module '*.svg' {
  const markup: string;
  export default markup;
}
