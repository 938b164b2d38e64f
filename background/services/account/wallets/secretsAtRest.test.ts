/*
 * Takes a wallet through its life, from password and creation to rename, reveal and password
 * change, and then searches everything that was kept for secrets in plain text. The search works
 * on one long text from readKept, first for what must be in it and then for what must not.
 */
import { HDKey } from '@scure/bip32'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import { generateMnemonic, mnemonicToSeedSync } from '@secret/phrasesAndKeys'
import { passwordPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { EPasswordMode } from '@shared/enums/password'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createOpenTestBackground } from '../../../testing/createOpenTestBackground'

const resetPassword = () => passwordPersistAtom.set(JOTAI_RESET)
beforeEach(resetPassword)
afterEach(resetPassword)

it('leaves neither phrase, key nor password in the clear in any store or log', async () => {
  const { backgroundApiProxy, readKept } = createOpenTestBackground()
  const { serviceAccount, servicePassword } = backgroundApiProxy

  const phrase = generateMnemonic()
  const [password, newPassword] = ['a long first password', 'a long second password']
  const [encodedPhrase, encodedPassword, encodedNewPassword] = await Promise.all(
    [phrase, password, newPassword].map((text) => encodeSensitiveTextAsync({ text })),
  )
  await servicePassword.setPassword(encodedPassword, EPasswordMode.PASSWORD)
  await servicePassword.verifyPassword({ password: encodedPassword, passwordMode: EPasswordMode.PASSWORD })
  const { wallet } = await serviceAccount.createHDWallet({ mnemonic: encodedPhrase, name: 'Savings' })
  // A plain phrase is refused, and neither the refusal nor its log may repeat it.
  await expect(serviceAccount.createHDWallet({ mnemonic: phrase })).rejects.toThrow()
  // The new name is stored and the old one goes to the change history, so both can be looked for
  // below.
  await serviceAccount.setWalletNameAndAvatar({ walletId: wallet.id, name: 'Holidays' })
  await serviceAccount.getHDAccountMnemonic({ walletId: wallet.id })
  await servicePassword.updatePassword(encodedPassword, encodedNewPassword, EPasswordMode.PASSWORD)

  const kept = await readKept()
  // Proves that the text really holds the stores and the log. Without this, an empty text would
  // pass the search for secrets.
  for (const text of ['Holidays', 'Savings', 'serviceAccount.createHDWallet']) expect(kept).toContain(text)

  const seed = mnemonicToSeedSync(phrase)
  const root = HDKey.fromMasterSeed(seed)
  // The root key, the BIP86 account key of Bitcoin and the first Ethereum address key, each in hex
  // and, where it exists, in extended form.
  const keys = [root, root.derive("m/86'/0'/0'"), root.derive("m/44'/60'/0'/0/0")]
  // Three words in a row are enough to betray a phrase, and also catch one that was cut short.
  const secrets = [
    phrase.split(' ').slice(0, 3).join(' '),
    password,
    newPassword,
    bytesHelpers.bytesToHex(seed),
    ...keys.flatMap(({ privateKey, privateExtendedKey }) => [
      bytesHelpers.bytesToHex(privateKey ?? new Uint8Array()),
      privateExtendedKey,
    ]),
  ]
  for (const secret of secrets) expect(kept.includes(secret), secret).toBe(false)
})
