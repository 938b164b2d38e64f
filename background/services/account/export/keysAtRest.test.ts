/*
 * Takes an imported account through import, phrase, exports, agent, restoring and a change of
 * password, then searches all that was kept for its secrets. Failing input goes the same ways as
 * good input, because errors and logs could carry a key too. The search has to come last, so that
 * it covers what every step left behind.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { passwordPersistAtom } from '@background/states/atoms'
import { EHyperLiquidAgentName } from '@shared/enums/hyperLiquidAgentName'
import { EPasswordMode } from '@shared/enums/password'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createOpenTestBackground } from '../../../testing/createOpenTestBackground'
import { createAccountTestSet, evmAddress, evmKey, password } from '../../../testing/createAccountTestSet'

const networkId = presetNetworksMap.eth.id
const tonPhrase =
  'hospital stove relief fringe tongue always charge angry urge sentence again match ' +
  'nerve inquiry senior coconut label tumble carry category beauty bean road solution'
/** Too short, so that libraries complain about it. */
const brokenKey = 'beefbeefbeefbeefbee'

afterEach(async () => {
  vi.restoreAllMocks()
  // Restoring the mocks does not undo what the atom holds.
  await passwordPersistAtom.set(JOTAI_RESET)
})

it('leaves no key, phrase or password of an account in the clear in any store or log', async () => {
  const { readKept, ...background } = createOpenTestBackground()
  const { backgroundApi, localDb, prompt, serviceAccount } = await createAccountTestSet(background)
  const { serviceAccount: service, servicePassword } = backgroundApi
  const encode = (text: string) => encodeSensitiveTextAsync({ text })
  const newPassword = await encode('a second password')

  const input = await encode(evmKey)
  const { accounts } = await serviceAccount.addImportedAccount({ input, networkId, name: 'Savings' })
  const [account] = accounts
  if (!account) throw new Error('Nothing was imported')
  const accountId = account.id
  await serviceAccount.saveTonImportedAccountMnemonic({ accountId, mnemonic: await encode(tonPhrase) })
  await serviceAccount.getTonImportedAccountMnemonic({ accountId })
  await serviceAccount.exportAccountKeysByType({ accountId, networkId, exportType: 'privateKey' })
  const agent = { userAddress: evmAddress, agentName: EHyperLiquidAgentName.Official, validUntil: 1 }
  await localDb.addHyperLiquidAgentCredential(
    await service.prepareHyperLiquidAgentCredential({ ...agent, privateKey: input }),
  )
  for (const privateKey of [evmKey, brokenKey]) {
    const exported = { input: privateKey, privateKey, importedAccount: account, networkId }
    // With the broken key this must not reject either, or the test would end here.
    await service.restoreImportedAccountByInput(exported)
    const credentialDecrypted = { privateKey }
    const read = service.getExportedPrivateKeyOfImportedAccount({
      ...exported,
      credentialDecrypted,
      password,
    })
    // The pattern is anchored at both ends, so a message that also quoted the key would fail.
    if (privateKey === brokenKey) await expect(read).rejects.toThrow(/^Invalid private key$/)
    else await read
  }
  // The good key is refused in plain form although its encoded form was imported above; the last
  // input is encoded but malformed.
  for (const refused of [evmKey, brokenKey, await encode(brokenKey)]) {
    await expect(serviceAccount.addImportedAccount({ input: refused, networkId })).rejects.toThrow()
  }
  await servicePassword.updatePassword(password, newPassword, EPasswordMode.PASSWORD)
  // From here on the prompt has to answer with the new password, as the credentials are now under
  // that one.
  prompt.mockResolvedValue({ password: newPassword })
  await serviceAccount.exportAccountKeysByType({ accountId, networkId, exportType: 'privateKey' })
  await serviceAccount.setAccountName({ accountId, name: 'Holidays' })

  const kept = (await readKept()).toLowerCase()
  // Shows that the text really covers the stores and the log, since an empty one would pass the
  // search below. The name "Holidays" was written last, so late writes are covered as well.
  for (const text of ['holidays', accountId, 'serviceaccount.addimportedaccount'])
    expect(kept).toContain(text)
  // The text searched is in lower case, so the entries must be too. The first two words are enough
  // to find the phrase.
  const secrets = [evmKey, brokenKey, 'hospital stove', 'a second password', 'a first password']
  for (const secret of secrets) {
    // Encoding a text can leave it readable as hex: "a s" would appear as "612073".
    const asHex = hexHelpers.utf8StringToHexString(secret)
    for (const form of [secret, asHex]) expect(kept.includes(form), form).toBe(false)
  }
})
