import { KelvraLocalError } from '@shared/errors'
import { SectionPressItem } from './SectionPressItem'

// Published for tests: nobody's coins lie there.
const testPrivateKey = '5HueCGU8rMjxEXxiPuD5BDku4MkFqeZyd4dZ1jvhTVqvbTLvyTJ'
const testMnemonic = `${'abandon '.repeat(23)}art`

const raise = (message: string) => () => {
  throw new KelvraLocalError(message)
}

/** What an error says must get into no log and no report. */
export const CrashDevSettings = () => (
  <>
    <SectionPressItem
      icon="GalaxyOutline"
      title="Crash Test with Private Key"
      onPress={raise(`Test error with private key: ${testPrivateKey}`)}
    />
    <SectionPressItem
      icon="GalaxyOutline"
      title="Crash Test with Mnemonic"
      onPress={raise(`Test error with mnemonic: ${testMnemonic}`)}
    />
  </>
)
