import type { Ref } from 'react'
import { StyleSheet, Text, type TextProps } from 'react-native'
import { createStyler } from '../style/createStyler'
import type { TextSettings } from '../style/settings'
import { readFontFamily, textSizeValues } from '../style/textTokens'
import { drawLongText } from './drawLongText'
import type { HostAttributes } from './HostAttributes'
import { pressEvents, type PressProps } from './pressEvents'

export type SizableTextProps = Omit<TextProps, keyof TextSettings | keyof HostAttributes | keyof PressProps> &
  HostAttributes &
  TextSettings &
  PressProps & { ref?: Ref<Text> }

const { fontSize, lineHeight } = textSizeValues('$bodyMd')

/**
 * Sizes are points of the page, so the phone's own font size doesn't change them. A word longer than its line, such as an
 * address, is broken and doesn't widen the box around it. What has to stay whole there takes `whiteSpace="nowrap"`.
 */
const styleOf = createStyler(
  [
    `color:inherit;font-family:${readFontFamily('$body')};font-size:${fontSize}px;line-height:${lineHeight}px;`,
    'overflow-wrap:anywhere;',
  ].join(''),
)

/** Text of a size token, `$bodyMd` unless told otherwise. Its colour is the surroundings' where it has none. */
export function SizableText(props: SizableTextProps) {
  const events = pressEvents(props)
  const own = styleOf(props, events !== undefined)
  const style = props.style ? [own, StyleSheet.flatten(props.style)] : own
  // The events stand in for the native text's own handling of presses.
  return (
    <Text {...props} {...events} onPress={undefined} onLongPress={undefined} style={style}>
      {drawLongText(props.children, props.numberOfLines)}
    </Text>
  )
}
