import { afterEach, expect, it, vi } from 'vitest'
import { encodeSensitiveTextAsync, encryptImportedCredential } from '@secret/index'
import { coreChainApiHub } from '@chains/registry'
import { createAccount } from '@chains/testing/testVault'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { IncorrectPassword } from '@shared/errors'
import { COINTYPE_STC } from '@shared/networks/coinTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { buildCustomNetwork } from '../../network/customNetworks/buildCustomNetwork'
import { createAccountTestSet, evmAddress, evmKey, password } from '../../../testing/createAccountTestSet'

const { eth, btc, ton } = presetNetworksMap
const networkId = eth.id
const deriveType = 'default'
const exportedKey = `0x${evmKey}`
const phrase = `${'test '.repeat(11)}junk`

afterEach(() => vi.restoreAllMocks())

async function setUp() {
  const set = await createAccountTestSet()
  const { serviceAccount } = set.backgroundApi
  const encode = (text: string) => encodeSensitiveTextAsync({ text })
  const { accounts } = await serviceAccount.addImportedAccount({ input: await encode(evmKey), networkId })
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrase) })
  const hdAccount = { walletId: 'hd-1', networkId, deriveType, indexes: [0] }
  const prepared = await serviceAccount.prepareHdOrHwAccounts(hdAccount)
  await set.localDb.addAccountsToWallet({ walletId: 'hd-1', accounts: prepared.accounts })
  set.prompt.mockClear()
  return { ...set, importedId: accounts[0]?.id ?? '' }
}

it('exports a private key after a fresh question for the password each time', async () => {
  const { serviceAccount, prompt, importedId } = await setUp()
  const key = { networkId, exportType: 'privateKey' } as const
  const hd = { ...key, indexedAccountId: 'hd-1--0', deriveType }
  expect(await serviceAccount.exportAccountKeysByType({ ...key, accountId: importedId })).toBe(exportedKey)
  expect(await serviceAccount.exportAccountKeysByType(hd)).toBe(exportedKey)
  expect(prompt.mock.calls).toEqual([1, 2].map(() => [{ reason: EReasonForNeedPassword.RevealSecret }]))
  prompt.mockRejectedValueOnce(new Error('Cancelled'))
  await expect(serviceAccount.exportAccountKeysByType(hd)).rejects.toThrow('Cancelled')
})

it('exports the key of an account whose network the user has removed since', async () => {
  const { backgroundApi } = await createAccountTestSet()
  const { serviceAccount, serviceCustomRpc } = backgroundApi
  const input = { chainId: 900, networkName: 'Mine', symbol: 'M', blockExplorerUrl: '' }
  const networkInfo = buildCustomNetwork({ ...input, isEIP1559FeeEnabled: false })
  await serviceCustomRpc.upsertCustomNetworkInfo({ networkInfo, rpcUrl: 'http://127.0.0.1:1' })
  const onOwn = { networkId: networkInfo.id }
  const key = await encodeSensitiveTextAsync({ text: evmKey })
  const { accounts } = await serviceAccount.addImportedAccount({ ...onOwn, input: key })
  await serviceCustomRpc.deleteCustomNetwork(onOwn)
  const exporting = { ...onOwn, accountId: accounts[0]?.id, exportType: 'privateKey' } as const
  expect(await serviceAccount.exportAccountKeysByType(exporting)).toBe(exportedKey)
})

it.each([
  [{}, 'accountId or indexedAccountId is required'],
  [{ accountId: 'a', indexedAccountId: 'b' }, 'can not be used at the same time'],
  [{ indexedAccountId: 'hd-1--0' }, 'deriveType required'],
  [{ indexedAccountId: 'hd-1--9', deriveType }, eth.name],
  [{ indexedAccountId: 'hd-1--0', deriveType: 'BIP84', networkId: btc.id }, 'SegWit'],
  [{ indexedAccountId: 'hd-1--0', deriveType, exportType: 'mnemonic' as const }, 'keyType not found'],
])('does not export with %j', async (account, message) => {
  const { serviceAccount, prompt } = await setUp()
  const exported = serviceAccount.exportAccountKeysByType({ networkId, exportType: 'privateKey', ...account })
  await expect(exported).rejects.toThrow(message)
  expect(prompt).not.toHaveBeenCalled()
})

it('takes the public key from the record, or from the device that shows it', async () => {
  const { backgroundApi, localDb, serviceAccount, prompt, importedId } = await setUp()
  const { publicKey: keyType, xpub } = ECoreApiExportedSecretKeyType
  const stored = await localDb.getAccount({ accountId: importedId })
  const exporting = { accountId: importedId, networkId }
  expect(await serviceAccount.exportAccountPublicKey({ ...exporting, keyType })).toBe(stored.pub)
  expect(prompt).toHaveBeenCalledExactlyOnceWith({ reason: EReasonForNeedPassword.RevealSecret })
  await expect(serviceAccount.exportAccountPublicKey({ ...exporting, keyType: xpub })).rejects.toThrow(
    'publicKey not found',
  )

  const account = { ...stored, id: "qr-1--m/44'/60'/0'/0/0", indexedAccountId: 'hd-1--0' }
  await localDb.addAccountsToWallet({ walletId: 'hd-1', accounts: [account] })
  const { serviceAccount: service, serviceBatchCreateAccount } = backgroundApi
  const addressDetail = await service.getAccount({ accountId: importedId, networkId })
  vi.spyOn(service, 'getAccount').mockResolvedValue({ ...addressDetail, ...account })
  const preview = vi
    .spyOn(serviceBatchCreateAccount, 'previewBatchBuildAccounts')
    .mockResolvedValue({ accountsForCreate: [{ ...account, pub: 'shown' }] })
  const shown = { accountId: account.id, networkId, keyType }
  expect(await serviceAccount.exportAccountPublicKey(shown)).toBe('shown')
  const shownOnce = { walletId: 'qr-1', networkId, deriveType, indexes: [0], showOnKelvra: true }
  expect(preview).toHaveBeenCalledExactlyOnceWith(shownOnce)
})

it('offers the kinds of keys that a network has, and a phrase only where one is stored', async () => {
  const { serviceAccount, localDb, importedId: accountId } = await setUp()
  const { privateKey, xprvt, xpub, mnemonic } = ECoreApiExportedSecretKeyType
  const list = (exportType: 'privateKey' | 'publicKey' | 'mnemonic', { id }: { id: string }) =>
    serviceAccount.getNetworkSupportedExportKeyTypes({ networkId: id, exportType, accountId })
  expect(await list('privateKey', eth)).toEqual([privateKey])
  expect(await list('publicKey', eth)).toBeUndefined()
  expect(await list('privateKey', btc)).toEqual([xprvt])
  expect(await list('publicKey', btc)).toEqual([xpub])
  expect(await list('mnemonic', ton)).toBeUndefined()
  await localDb.saveTonImportedAccountMnemonic({ accountId, rs: 'encrypted', password })
  expect(await list('mnemonic', ton)).toEqual([mnemonic])
  expect(await list('mnemonic', eth)).toBeUndefined()
})

it('reveals a phrase, and tells the credentials whose owner is gone', async () => {
  const { localDb, serviceAccount, importedId } = await setUp()
  const credentialId = 'hd-1'
  const revealed = await serviceAccount.getCredentialDecrypt({ password, credentialId })
  expect(revealed).toMatchObject({ mnemonic: phrase, dbCredential: { id: credentialId } })
  await expect(serviceAccount.getCredentialDecrypt({ password: 'password', credentialId })).rejects.toThrow(
    'not encoded',
  )
  const wrong = await encodeSensitiveTextAsync({ text: 'other' })
  await expect(serviceAccount.getCredentialDecrypt({ password: wrong, credentialId })).rejects.toThrow(
    IncorrectPassword,
  )

  await localDb.saveTonImportedAccountMnemonic({ accountId: importedId, rs: 'encrypted', password })
  const agent = { userAddress: evmAddress, agentName: '', agentAddress: evmAddress, validUntil: 1 }
  await localDb.addHyperLiquidAgentCredential({ credential: { ...agent, privateKey: evmKey }, password })
  const list = async () => {
    const { credentials, credentialsRemoved } = await serviceAccount.getAllCredentials()
    return [credentials.length, credentialsRemoved.length]
  }
  expect(await list()).toEqual([4, 0])
  await localDb.removeAccountsByIds({ ids: [importedId] })
  expect(await list()).toEqual([2, 2])
})

it('exports the key of another device’s account in the form that users import', async () => {
  const { backgroundApi } = await createAccountTestSet()
  const { serviceAccount } = backgroundApi
  const credentialDecrypted = { privateKey: evmKey }
  const encryptedCredential = await encryptImportedCredential({
    credential: credentialDecrypted,
    password: 'theirs',
    allowRawPassword: true,
  })
  const importedAccount = createAccount({ path: '', address: evmAddress })
  const account = { importedAccount, networkId, password: 'theirs' }
  const read = serviceAccount.getExportedPrivateKeyOfImportedAccount.bind(serviceAccount)
  const keys = { exportedPrivateKey: exportedKey, privateKey: evmKey }
  expect(await read({ ...account, encryptedCredential })).toEqual(keys)
  expect(await read({ ...account, credentialDecrypted })).toEqual(keys)
  await expect(read({ ...account, encryptedCredential, password: 'ours' })).rejects.toThrow(IncorrectPassword)
  await expect(read({ ...account, networkId: '' })).rejects.toThrow('NetworkId is required')
  await expect(read({ ...account, password: '' })).rejects.toThrow('Password is required')
  await expect(read(account)).rejects.toThrow('Encrypted credential is required')
  await expect(read({ ...account, credentialDecrypted: { privateKey: '' } })).rejects.toThrow(
    'Private key is required',
  )

  const exportKey = vi.fn(async () => '')
  vi.spyOn(backgroundApi.serviceNetwork, 'getCoreApiByNetwork').mockReturnValue(
    Object.assign(Object.create(coreChainApiHub.evm), { imported: { getExportedSecretKey: exportKey } }),
  )
  const starcoin = { ...importedAccount, coinType: COINTYPE_STC, type: EDBAccountType.UTXO }
  expect(await read({ ...account, credentialDecrypted, importedAccount: starcoin })).toEqual(keys)
  expect(exportKey).toHaveBeenCalledWith(expect.objectContaining({ keyType: 'xprvt' }))
})
