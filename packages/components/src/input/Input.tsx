/*
 * Draws a text field in a frame, with an optional icon before it and add-ons after it. Typed text
 * and the built-in actions go through one change function, so the caller hears of both in the same
 * way. The input ref is shared by the hooks for scrolling, clearing after paste and focusing, and
 * is merged with the caller's own. Whether the text is hidden is decided by the actions hook, not
 * by a prop of the field.
 */
import { useId, useRef, useState, useSyncExternalStore, type ComponentType } from 'react'
import type { TextInput } from 'react-native'
import { Icon } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import { keyboardGuard } from '../keyboard/keyboardGuard'
import type { StackProps } from '../primitives/createStack'
import { XStack } from '../primitives/stacks'
import { mergeRefs } from '../utils/mergeRefs'
import { getSharedInputStyles, type InputSize } from './getSharedInputStyles'
import { InputAddOnItem, type InputAddOnProps } from './InputAddOnItem'
import { TextField, type TextFieldProps } from './TextField'
import { useAutoScrollToTop } from './useAutoScrollToTop'
import { useClearAfterPaste } from './useClearAfterPaste'
import { useFieldActions, type FieldActionProps } from './useFieldActions'

/**
 * These names are left out because they get another meaning here or are set by the input itself.
 */
type OwnFieldProps = Omit<TextFieldProps, 'size' | 'onChange' | 'isSecret' | keyof FieldActionProps>

export type InputProps = OwnFieldProps &
  FieldActionProps & {
    /** The same as `onChangeText`, under the name that forms call. */
    onChange?: (text: string) => unknown
    size?: InputSize
    disabled?: boolean
    /**
     * Only sets the default of `editable`; an explicit `editable` wins over it. Unlike `disabled`,
     * it leaves the field in the tab order.
     */
    readonly?: boolean
    error?: boolean
    leftIconName?: IconName
    'aria-describedby'?: string
    /** Beside the text. */
    addOns?: readonly InputAddOnProps[]
    /** Of the frame around the text and its add-ons. */
    containerProps?: StackProps
    addOnsContainerProps?: StackProps
    /**
     * Defaults for each add-on, whose own settings win over them.
     */
    addOnsItemProps?: InputAddOnProps
    InputComponent?: ComponentType<TextFieldProps>
    /**
     * Wins over the settings of the field, but not over the ref, value, editable state and
     * handlers, which are passed after it.
     */
    InputComponentStyle?: TextFieldProps
    /** A text longer than the field shows its beginning again this long after it is left. */
    autoScrollTopDelayMs?: number
  }

/** It is read with the text. */
const isUnit = ({ label, onPress }: InputAddOnProps) => label !== undefined && !onPress

const textSizes = { small: '$bodyMd', medium: '$bodyLg', large: '$bodyLg' } as const

export function Input({
  ref,
  value,
  onChangeText,
  onChange,
  size = 'medium',
  disabled = false,
  readonly = false,
  editable = !readonly,
  error = false,
  onFocus,
  onBlur,
  leftIconName,
  addOns = [],
  containerProps,
  addOnsContainerProps,
  addOnsItemProps,
  InputComponent = TextField,
  InputComponentStyle,
  autoScrollTopDelayMs,
  allowClear,
  allowPaste,
  clearClipboardOnPaste,
  allowScan,
  startScanQrCode,
  allowSecureTextEye,
  secureTextEntry,
  onSecureTextEntryChange,
  'aria-describedby': notesId,
  ...field
}: InputProps) {
  const input = useRef<TextInput>(null)
  const [isFocused, setIsFocused] = useState(false)
  useAutoScrollToTop(input, autoScrollTopDelayMs)
  useClearAfterPaste(input, clearClipboardOnPaste)

  // Both callbacks get the same text, `onChangeText` first. When `onChange` is given, a missing
  // value is passed to the field as an empty text, so that a form's field without a value yet is
  // controlled from the start.
  const change = (text: string) => {
    onChangeText?.(text)
    onChange?.(text)
  }
  const actions = useFieldActions({
    value: value ?? '',
    isOff: disabled || !editable,
    change,
    // The ref is read when the action calls this, as it is still null during the first render.
    focus: () => input.current?.focus(),
    allowClear,
    allowPaste,
    clearClipboardOnPaste,
    allowScan,
    startScanQrCode,
    allowSecureTextEye,
    secureTextEntry,
    onSecureTextEntryChange,
  })
  const id = useId()
  // Built-in actions stand before the caller's add-ons. The generated id comes first in the
  // object, so an add-on's own id replaces it, and the description below refers to the one really
  // used.
  const allAddOns = [...actions.addOns, ...addOns].map((addOn, at) => ({ id: `${id}-${at}`, ...addOn }))
  // Links the field to its units and to the caller's notes. A unit "USD" is announced with the
  // text, while an add-on with onPress is a button of its own and is left out. A missing notes id
  // is filtered out where the ids are joined.
  const described = [...allAddOns.filter(isUnit).map((unit) => unit.id), notesId]
  // While the guard reports the keyboard as taken, the field only looks disabled: `editable` and
  // the add-ons still follow `disabled` alone.
  const isWaiting = useSyncExternalStore(keyboardGuard.subscribe, keyboardGuard.isTakenLong)
  const look = getSharedInputStyles({ size, disabled: disabled || isWaiting, editable, error })

  return (
    <XStack
      overflow="hidden"
      borderWidth={look.borderWidth}
      borderColor={look.borderColor}
      borderRadius={look.borderRadius}
      bg={look.backgroundColor}
      {...(isFocused && look.focusVisibleStyle)}
      {...containerProps}
    >
      {leftIconName && <Icon name={leftIconName} size="$5" color="$iconSubdued" alignSelf="center" ml="$3" />}
      <InputComponent
        flex={1}
        minWidth={0}
        minHeight={size === 'small' ? 32 : undefined}
        $md={{ minHeight: field.minHeight ?? 44 }}
        px={look.px}
        py={look.py}
        color={look.color}
        cursor={look.cursor}
        size={textSizes[size]}
        tabIndex={disabled ? -1 : undefined}
        {...field}
        {...InputComponentStyle}
        ref={mergeRefs(input, ref)}
        aria-describedby={described.filter(Boolean).join(' ') || undefined}
        aria-invalid={error}
        isSecret={actions.isSecret}
        value={value ?? (onChange ? '' : undefined)}
        editable={editable && !disabled}
        onChangeText={change}
        onFocus={(event) => {
          // The focus style belongs to the frame, so the field's focus is kept as state here
          // before the caller's handler runs.
          setIsFocused(true)
          onFocus?.(event)
        }}
        onBlur={(event) => {
          setIsFocused(false)
          onBlur?.(event)
        }}
      />
      {allAddOns.length > 0 && (
        <XStack {...addOnsContainerProps}>
          {allAddOns.map((addOn, at) => (
            <InputAddOnItem
              key={addOn.testID ?? addOn.iconName ?? addOn.label ?? at}
              size={size}
              error={error}
              disabled={disabled}
              {...addOnsItemProps}
              {...addOn}
            />
          ))}
        </XStack>
      )}
    </XStack>
  )
}
