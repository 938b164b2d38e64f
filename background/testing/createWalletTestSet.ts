import { generateMnemonic } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encodeSensitiveTextAsync } from '@secret/index'
import { startTestApp } from './startTestApp'

export type TestAccount = {
  backgroundApi: BackgroundApi
  account: { accountId: string; networkId: string }
}

/** The phrase that everybody's examples are of. */
export const wellKnownPhrase = `${'abandon '.repeat(11)}about`

/** A wallet in an app of its own, for networks of the test's wallet server; a new one unless a phrase is given. */
export async function createWalletTestSet({
  networkId,
  phrase = generateMnemonic(wordlist),
}: {
  networkId: string
  phrase?: string
}) {
  const { backgroundApi, password } = await startTestApp()
  const { serviceAccount, serviceAccountProfile, servicePassword } = backgroundApi
  await servicePassword.setCachedPassword({ password })
  const mnemonic = await encodeSensitiveTextAsync({ text: phrase })
  const { wallet, indexedAccount } = await serviceAccount.createHDWallet({ mnemonic })

  /** The server's chain gives it its first coins. */
  const addAccount = async (deriveType = 'default'): Promise<TestAccount> => {
    const { accounts } = await serviceAccount.addHDOrHWAccountsFn({
      walletId: wallet.id,
      indexedAccountId: indexedAccount?.id,
      networkId,
      deriveType,
    })
    const account = { accountId: accounts[0]?.id ?? '', networkId }
    await serviceAccountProfile.fetchAccountDetails(account)
    return { backgroundApi, account }
  }
  return { backgroundApi, addAccount }
}
