/*
 * Opens the select from a drawn field with a chevron, or from whatever `renderTrigger` returns.
 * Either stands in a `Trigger` that opens on press, and a custom one gets the same function as
 * `onPress`. Both may answer one press, which is harmless because the frame ignores a change to
 * the state it already has.
 */
import type { ReactNode } from 'react'
import { Trigger } from '../actions/Trigger'
import { focusRing } from '../button/buttonVariants'
import { Icon } from '../icons/Icon'
import { Input, type InputProps } from '../input/Input'
import { dismissKeyboardWithDelay } from '../keyboard/dismissKeyboard'
import { Stack } from '../primitives/stacks'
import { useSelect } from './SelectContext'
import type { SelectTriggerProps } from './selectTypes'

type Props = {
  /**
   * Goes without the value, which the context doesn't hold; `BasicSelect` adds it before it calls
   * the user's function.
   */
  renderTrigger?: (props: Omit<SelectTriggerProps<never>, 'value'>) => ReactNode
  defaultTriggerInputProps?: InputProps
  testID?: string
}

export function SelectTrigger({ renderTrigger, defaultTriggerInputProps, testID = '' }: Props) {
  const { changeOpenStatus, isOpen, label, title, placeholder, disabled } = useSelect()
  // The list opens only after the keyboard call has settled; if that call rejects, the select
  // stays closed.
  const open = async () => {
    await dismissKeyboardWithDelay()
    changeOpenStatus(true)
  }
  // The outer box is the button for keyboard and screen reader, so the input within is read-only,
  // hidden from assistive technology, out of the tab order and deaf to the pointer. The name joins
  // title and label: "Size" and "Large" give "Size, Large", and an empty one drops out with its
  // comma.
  return (
    <Trigger disabled={disabled} onPress={open}>
      {renderTrigger ? (
        renderTrigger({ onPress: () => void open(), label, placeholder, disabled })
      ) : (
        <Stack
          role="button"
          aria-expanded={isOpen}
          aria-haspopup="dialog"
          aria-label={[title, label].filter(Boolean).join(', ')}
          testID={testID}
          borderRadius="$2"
          focusVisibleStyle={focusRing}
        >
          <Input
            readonly
            value={label}
            placeholder={placeholder}
            disabled={disabled}
            testID={`${testID}-input`}
            tabIndex={-1}
            // For the chevron.
            pr="$10"
            containerProps={{
              // The button around it says it all.
              'aria-hidden': true,
              pointerEvents: 'none',
              ...(!disabled && { bg: '$transparent', borderColor: '$borderStrong' }),
            }}
            {...defaultTriggerInputProps}
          />
          <Stack
            position="absolute"
            right="$3"
            top={0}
            bottom={0}
            justifyContent="center"
            pointerEvents="none"
          >
            <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
          </Stack>
        </Stack>
      )}
    </Trigger>
  )
}
