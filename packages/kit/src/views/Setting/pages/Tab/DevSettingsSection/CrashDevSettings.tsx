import { KelvraLocalError } from '@shared/errors'
import { SectionPressItem } from './SectionPressItem'

// Published for tests: nobody's coins lie there.
const testPrivateKey = '5HueCGU8rMjxEXxiPuD5BDku4MkFqeZyd4dZ1jvhTVqvbTLvyTJ'
const testMnemonic = `${'abandon '.repeat(23)}art`

const raise = (message: string) => () => {
  throw new KelvraLocalError(message)
}

const subtitle = 'Throws an error that quotes a sample. No log and no report may have it'

/** What an error says must get into no log and no report. */
export const CrashDevSettings = () => (
  <>
    <SectionPressItem
      icon="GalaxyOutline"
      title="Crash Test with Private Key"
      subtitle={subtitle}
      onPress={raise(`Test error with private key: ${testPrivateKey}`)}
    />
    <SectionPressItem
      icon="GalaxyOutline"
      title="Crash Test with Mnemonic"
      subtitle={subtitle}
      onPress={raise(`Test error with mnemonic: ${testMnemonic}`)}
    />
  </>
)
