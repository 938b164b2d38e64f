import { encodeSensitiveTextAsync } from '@secret/index'
import { createAccountTestSet, password } from './createAccountTestSet'

/** With a wallet "hd-1" of the phrase that test chains use, whose accounts come from the chain's own key code. */
export async function createHdTestSet() {
  const testSet = await createAccountTestSet()
  const { serviceAccount, servicePassword } = testSet.backgroundApi
  await servicePassword.setCachedPassword({ password })
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
  await serviceAccount.createHDWallet({ mnemonic, name: 'Savings' })
  testSet.emit.mockClear()
  return testSet
}
