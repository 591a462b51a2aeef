/** What development builds call in place of `jsx`. */
export { Fragment, type JSX, jsx as jsxDEV } from './jsx-runtime';
