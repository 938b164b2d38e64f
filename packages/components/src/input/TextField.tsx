import { useEffect, useRef, useSyncExternalStore, type Ref } from 'react'
import { StyleSheet, TextInput, type TextInputProps } from 'react-native'
import { platform } from '@platform/index'
import { keyboardGuard } from '../keyboard/keyboardGuard'
import { hostElementOf } from '../overlay/hostElementOf'
import { readColorToken } from '../style/colorTokens'
import { createStyler } from '../style/createStyler'
import type { TextSettings } from '../style/settings'
import { readFontFamily } from '../style/textTokens'
import { mergeRefs } from '../utils/mergeRefs'
import { useContentSize } from './useContentSize'

export type TextFieldProps = Omit<TextInputProps, keyof TextSettings | 'hitSlop'> &
  TextSettings & {
    ref?: Ref<TextInput>
    /** Shows dots in place of the text. */
    isSecret?: boolean
  }

const base = `font-family:${readFontFamily('$body')};outline:none;`
const styleOf = createStyler(base)
/** With kerning, each line of a pasted word is laid out up to its end: a hundred times slower, and minutes for a long one. */
const multilineBase = `${base}font-kerning:none;`
const multilineStyleOf = createStyler(multilineBase)
const secretStyleOf = createStyler(`${multilineBase}-webkit-text-security:disc;`)

/**
 * A field of several lines has no kind of its own for secrets. Firefox offers to keep what a field of that kind has held,
 * the passcode too, and a page can't turn that off.
 */
const hidesByStyle = ({ multiline }: Pick<TextFieldProps, 'multiline'>): boolean =>
  multiline === true || platform.device.facts.modelName?.startsWith('Firefox') === true

/** The field alone, which takes the settings of texts. */
export function TextField({
  ref,
  isSecret = false,
  autoFocus = false,
  editable = true,
  style,
  ...props
}: TextFieldProps) {
  const field = useRef<TextInput>(null)
  useEffect(() => {
    // Later than the overlay around it takes the focus, and without scrolling what still moves into place.
    if (autoFocus) hostElementOf(field)?.focus({ preventScroll: true })
  }, [autoFocus])
  useContentSize(field, props.fieldSizing === 'content')

  const isKeyboardFree = useSyncExternalStore(keyboardGuard.subscribe, keyboardGuard.isFree)
  const isHiddenByStyle = isSecret && hidesByStyle(props)
  const plainStyleOf = props.multiline ? multilineStyleOf : styleOf
  const own = (isHiddenByStyle ? secretStyleOf : plainStyleOf)(props)
  return (
    <TextInput
      placeholderTextColor={readColorToken('$textPlaceholder')}
      {...props}
      ref={mergeRefs(field, ref)}
      editable={editable && isKeyboardFree}
      // Both are among the settings.
      verticalAlign={undefined}
      textAlign={undefined}
      // The library would put the caret back where it was before.
      secureTextEntry={isSecret && !isHiddenByStyle}
      style={style ? [own, StyleSheet.flatten(style)] : own}
    />
  )
}

/** Several lines. */
export const MultilineField = (props: TextFieldProps) => <TextField multiline {...props} />
