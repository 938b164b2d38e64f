import { TextArea, type InputProps } from '@components/index'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** Of one length, so that it tells nothing of the key. */
const mask = '•'.repeat(78)

type SecureEntryTextAreaProps = Omit<InputProps, 'secureTextEntry'> & { secureEntry: boolean }

/** Holds a key that shows only when the user wants it to. */
export const SecureEntryTextArea = ({ secureEntry, value, ...props }: SecureEntryTextAreaProps) => (
  <TextArea
    testID="account-key-input"
    numberOfLines={platformEnv.isNativeAndroid ? 10 : 3}
    value={secureEntry ? mask : value}
    autoComplete="off"
    autoCorrect={false}
    spellCheck={false}
    {...props}
  />
)
