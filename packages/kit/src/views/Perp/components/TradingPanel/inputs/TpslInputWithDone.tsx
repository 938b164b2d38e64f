/*
 * Wraps the plain input and remembers whether it has the focus. While it has, and only on native
 * iOS, a bar with the done button is drawn through a portal into the full-window overlay. Input
 * and bar are tied together by the same `accessoryViewId`.
 */
import { useState } from 'react'
import { Input, Keyboard, Portal, type InputProps } from '@components/index'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { TpslDoneButton } from './TpslDoneButton'

type TpslInputWithDoneProps = InputProps & { accessoryViewId: string; onDone?: () => void }

/** On iOS, where the number pad can't be closed by itself, a bar above it can. */
export function TpslInputWithDone({
  accessoryViewId,
  onDone,
  onFocus,
  onBlur,
  ...props
}: TpslInputWithDoneProps) {
  // Both handlers below set this first and then call the caller's own, which `TradingFormInput`
  // needs to know when somebody comes to the field.
  const [isFocused, setIsFocused] = useState(false)
  return (
    <>
      <Input
        {...props}
        inputAccessoryViewID={accessoryViewId}
        onFocus={(event) => {
          setIsFocused(true)
          onFocus?.(event)
        }}
        onBlur={(event) => {
          setIsFocused(false)
          onBlur?.(event)
        }}
      />
      {platformEnv.isNativeIOS && isFocused && (
        <Portal.Body container={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL}>
          <Keyboard.StickyView id={accessoryViewId}>
            <TpslDoneButton onDone={onDone} />
          </Keyboard.StickyView>
        </Portal.Body>
      )}
    </>
  )
}
