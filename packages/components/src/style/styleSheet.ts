import { themeColors, type ThemeName } from './colorTokens'
import { forcedColorRules } from './forcedColors'

const variables = (theme: ThemeName) =>
  Object.entries(themeColors[theme])
    .map(([name, value]) => `--${name}:${value};`)
    .join('')

const globalRules = [
  `:root,[data-theme="light"]{color-scheme:light;${variables('light')}}`,
  `[data-theme="dark"]{color-scheme:dark;${variables('dark')}}`,
  ...forcedColorRules,
  '[data-theme]{color:var(--text);}',
  ':root{-webkit-text-size-adjust:100%;text-size-adjust:100%;-webkit-tap-highlight-color:transparent;}',
  // Pulling a page down must not load the whole app anew.
  ':root,body{overscroll-behavior:none;}',
  'body{background:var(--bgApp);color:var(--text);}',
  'button{color:inherit;}',
  // For whatever has no ring of its own.
  ':where(:focus-visible){outline:2px solid var(--focusRing);}',
  // Users who want less motion see what shimmers and pulses at rest.
  `@media (prefers-reduced-motion: no-preference){
    @keyframes kit-shimmer{from{background-position:100% 0;}to{background-position:0 0;}}
    @keyframes kit-pulse{from{border-width:0;opacity:0;}}
  }`,
  // The browser draws frame after frame for what moves, also in a tab that isn't shown or beneath the lock.
  '[inert]{--movement:paused;}',
  'svg.kit-icon{display:block;flex-shrink:0;fill:currentColor;}',
]

function createStyleSheet() {
  const sheet = new CSSStyleSheet()
  for (const rule of globalRules) sheet.insertRule(rule, sheet.cssRules.length)
  // Adopted sheets come after all others, so a box's settings win over what the primitives bring.
  document.adoptedStyleSheets = [...document.adoptedStyleSheets, sheet]
  // Chromium overlooks a new width when rules are added before the same frame, as when a phone is turned: boxes keep
  // the looks of the old one. A condition that comes and goes has it compare them all.
  addEventListener('resize', () => {
    sheet.insertRule('@media (width <= 0){i{}}', 0)
    sheet.deleteRule(0)
  })
  return sheet
}

let sheet: CSSStyleSheet | undefined

export function insertRules(rules: readonly string[]): void {
  sheet ??= createStyleSheet()
  for (const rule of rules) {
    try {
      sheet.insertRule(rule, sheet.cssRules.length)
    } catch {
      // An older browser does without the rules that it doesn't know.
    }
  }
}
