import { createStyler } from '../style/createStyler'
import type { ColorValue, PlainBoxSettings, SizeValue } from '../style/settings'
import { findDrawing, type IconName } from './findDrawing'

export type IconProps = PlainBoxSettings & {
  name?: IconName
  /** Width and height, 24 points unless told otherwise. */
  size?: SizeValue
  color?: ColorValue
  groupHoverStyle?: { color: ColorValue }
  /** For measures that change all the time. */
  style?: { width?: number; height?: number }
  testID?: string
  /** Only for an icon that stands without a text beside it. */
  'aria-label'?: string
}

const styleOf = createStyler('color:var(--icon);width:24px;height:24px;')
const line = {
  fill: 'none',
  stroke: 'currentColor',
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const

/** All drawings come with the kit, so an icon is there at once. One that the kit lacks leaves its place empty. */
export function Icon({ name, size, style, testID, 'aria-label': label, ...settings }: IconProps) {
  if (!name) return null
  const drawing = findDrawing(name)
  return (
    <svg
      className={`kit-icon ${styleOf({ width: size, height: size, ...settings }).box}`}
      viewBox={drawing?.viewBox}
      style={style}
      data-testid={testID}
      role={label ? 'img' : undefined}
      aria-label={label}
      aria-hidden={!label}
    >
      {drawing && (
        <path d={drawing.path} {...(drawing.strokeWidth && { ...line, strokeWidth: drawing.strokeWidth })} />
      )}
    </svg>
  )
}
