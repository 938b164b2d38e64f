import { mediaQueries, type MediaName } from './mediaQueries'
import { settingTable } from './settingTable'
import { isTextSizeToken, textSizeValues } from './textTokens'

const durations: Record<string, string> = { quick: '150ms', medium: '250ms', slow: '400ms' }
const easing = 'cubic-bezier(0.2, 0, 0, 1)'

/** Marks boxes with press handlers, so that pressing one leaves the pressable boxes around it as they are. */
export const pressableClass = 'kit-pressable'
export const groupClass = 'kit-group'

const able = ':not([aria-disabled="true"])'

const selectors: Record<string, (box: string) => [selector: string, condition?: string]> = {
  exitStyle: (box) => [`[data-exiting] ${box}`],
  groupHoverStyle: (box) => [`.${groupClass}:hover ${box}`, '@media (hover: hover)'],
  hoverStyle: (box) => [`${box}:hover${able}`, '@media (hover: hover)'],
  focusVisibleStyle: (box) => [`${box}:focus-visible`],
  pressStyle: (box) => [`${box}:active${able}:not(:has(.${pressableClass}:active))`],
  enterStyle: (box) => [box, '@starting-style'],
}

const isMediaName = (name: string): name is MediaName => name in mediaQueries

/** Settings that hold settings of their own, in the order in which they win. */
const conditions = new Map<string, (box: string) => [selector: string, condition?: string]>([
  ...Object.keys(mediaQueries)
    .filter(isMediaName)
    .map(
      (name) =>
        [`$${name}`, (box: string): [string, string] => [box, `@media ${mediaQueries[name]}`]] as const,
    ),
  ...Object.entries(selectors),
])

const otherSettings = ['size', 'animation', 'hitSlop', 'group']
const names = new Set([...settingTable.keys(), ...conditions.keys(), ...otherSettings])
export const isSettingName = (name: string): boolean => names.has(name)

/** Colours may come from data: nothing that ends a declaration may pass. */
const isHarmless = (value: string) => !/[;{}]/.test(value)

function readDeclarations(settings: object): string {
  let text = ''
  for (const [name, value] of Object.entries(settings)) {
    if (name === 'size' && isTextSizeToken(value)) {
      text += readDeclarations(textSizeValues(value))
      continue
    }
    const setting = settingTable.get(name)
    if (!setting || (typeof value !== 'string' && typeof value !== 'number')) continue
    const [read, ...properties] = setting
    const written = read(value)
    if (isHarmless(written)) for (const property of properties) text += `${property}:${written};`
  }
  return text
}

function readHitSlop(slop: unknown): string {
  if (typeof slop !== 'number' && (typeof slop !== 'object' || slop === null)) return ''
  const sides = typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : slop
  const insets = Object.entries(sides).map(([side, points]) => `${side}:${-Number(points)}px;`)
  return `content:"";position:absolute;inset:0;${insets.join('')}`
}

/** The rules that draw a box of the class as its settings say. `base` is the look of its kind, which they override. */
export function compileSettings(request: { className: string; base: string; settings: object }): string[] {
  const box = `.${request.className}`
  const settings = new Map<string, unknown>(Object.entries(request.settings))
  const rules = [`${box}{${request.base}${readDeclarations(request.settings)}}`]

  const duration = durations[String(settings.get('animation'))]
  if (duration) {
    // What opens is there at once: nothing hidden takes the focus. What closes is seen until it has gone.
    const comes = settings.get('visibility') === 'hidden' ? '' : ',visibility 0s'
    rules.push(
      `@media (prefers-reduced-motion: no-preference){${box}{transition:all ${duration} ${easing}${comes};}}`,
    )
  }
  const slop = readHitSlop(settings.get('hitSlop'))
  if (slop) rules.push(`${box}::after{${slop}}`)

  for (const [name, select] of conditions) {
    const own = settings.get(name)
    if (typeof own !== 'object' || own === null) continue
    const [selector, condition] = select(box)
    const rule = `${selector}{${readDeclarations(own)}}`
    rules.push(condition ? `${condition}{${rule}}` : rule)
  }
  return rules
}
