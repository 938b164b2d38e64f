/*
 * Gives the keypad a fixed layout of digits.
 */
import { SizableText } from '@components/index'
import { Keypad } from './Keypad'

/**
 * Built once, outside the component. A space becomes `undefined`, which the keypad draws as a gap,
 * so the 0 lands in the middle column.
 */
const rows = ['123', '456', '789', ' 0 '].map((row) =>
  [...row].map((digit) =>
    digit === ' '
      ? undefined
      : {
          value: digit,
          face: (
            <SizableText size="$headingXl" fontVariant="tabular-nums">
              {digit}
            </SizableText>
          ),
        },
  ),
)

type PasswordKeyboardProps = { value: string; onChange: (value: string) => void }

/** Takes a password of digits. */
export const PasswordKeyboard = (props: PasswordKeyboardProps) => <Keypad {...props} rows={rows} />
