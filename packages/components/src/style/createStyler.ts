import type { ViewStyle } from 'react-native'
import { compileSettings, groupClass, isSettingName, pressableClass } from './compileSettings'
import { insertRules } from './styleSheet'

/** What the primitives take as a style: the names of classes in place of values. */
type RegisteredStyle = ViewStyle & { $$css: true; box: string }

const pressableBase = 'cursor:pointer;-webkit-user-select:none;user-select:none;touch-action:manipulation;'

let count = 0

/** One text for one combination of settings. Runs for each box at each render, so it builds nothing else. */
function describe<Props extends object>(props: Props): string {
  let text = ''
  for (const name in props) {
    if (!isSettingName(name)) continue
    const value = props[name]
    if (value === undefined || value === null) continue
    text += typeof value === 'object' ? `${name}{${describe(value)}}` : `${name}:${String(value)};`
  }
  return text
}

/** Makes the function that gives a kind of box its style; each combination of settings is registered once. */
export function createStyler(base: string) {
  const known = new Map<string, RegisteredStyle>()

  return (props: object & { group?: boolean }, pressable = false): RegisteredStyle => {
    const key = pressable ? `pressable;${describe(props)}` : describe(props)
    const found = known.get(key)
    if (found) return found

    const className = `kit-${(count++).toString(36)}`
    insertRules(
      compileSettings({ className, base: pressable ? base + pressableBase : base, settings: props }),
    )
    const classes = [className, pressable && pressableClass, props.group && groupClass].filter(Boolean)
    const style: RegisteredStyle = { $$css: true, box: classes.join(' ') }
    known.set(key, style)
    return style
  }
}
