import { getAddress, Transaction, verifyMessage } from 'ethers'
import { describe, expect, it } from 'vitest'
import { encryptImportedCredential } from '@secret/index'
import { revealableSeedFromMnemonic } from '@secret/phrasesAndKeys'
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { InvalidAddress, KelvraErrorAirGapInvalidQrCode, UserCancel } from '@shared/errors'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import type { DBDevice } from '@shared/types/dbDevice'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { settings as evm } from '../../evm/settings'
import { KelvraRequestDeviceQR } from '../airGap/KelvraRequestDeviceQR'
import type { DeviceRequest } from '../airGap/KelvraRequestDeviceQR'
import {
  createAccount,
  createTestVault,
  createVaultBackground,
  ExternalKeyring,
  HardwareKeyring,
  ImportedKeyring,
  networkId,
  QrKeyring,
  TestVault,
  WatchingKeyring,
} from '../../testing/testVault'
import type { HwAllNetworkAddress, VaultBackground } from '../types'

const password = 'correct horse'
const mnemonic = 'test test test test test test test test test test test junk'
const deriveInfo = evm.accountDeriveInfo.default
const addresses = [
  '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266',
  '0x70997970c51812dc3a010c7d01b50e0d17dc79c8',
  '0x3c44cdddb6a900fa2b585dd299e03d12fa4293bc',
]
const privateKey = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80'

const withCredentials = (credentials: Record<string, string>): Partial<VaultBackground> => ({
  localDb: {
    ...createVaultBackground().localDb,
    getCredential: async (id) => {
      const credential = credentials[id]
      if (!credential) throw new Error(`No credential ${id}`)
      return { id, credential }
    },
  },
})

const createWalletVault = (walletId: string, services: Partial<VaultBackground> = {}) => {
  const vault = new TestVault({
    networkId,
    walletId,
    accountId: '',
    backgroundApi: createVaultBackground(services),
  })
  vault.addKeyring()
  return vault
}

it('derives the accounts of an HD wallet, which then sign and export', async () => {
  const services = withCredentials({ 'hd-1': await revealableSeedFromMnemonic(mnemonic, password) })
  const { keyring } = createWalletVault('hd-1', services)
  const accounts = await keyring.prepareAccounts({
    password,
    indexes: [2, 0, 2],
    names: ['Savings'],
    deriveInfo,
  })
  expect(accounts).toMatchObject([
    {
      id: "hd-1--m/44'/60'/0'/0/2",
      indexedAccountId: 'hd-1--2',
      pathIndex: 2,
      name: 'Savings',
      address: addresses[2],
      addressDetail: { normalizedAddress: addresses[2] },
    },
    { id: "hd-1--m/44'/60'/0'/0/0", pathIndex: 0, name: 'EVM #1', address: addresses[0], impl: 'evm' },
  ])

  const vault = createTestVault({ account: accounts[1], services: { ...services } })
  const message = { type: EMessageTypesEth.PERSONAL_SIGN, message: 'hello' }
  const signatures = await vault.keyring.signMessage({ password, messages: [message, message] })
  expect(signatures.map((signature) => verifyMessage('hello', signature).toLowerCase())).toEqual([
    addresses[0],
    addresses[0],
  ])
  const { privateKey: keyType } = ECoreApiExportedSecretKeyType
  expect(await vault.keyring.exportAccountSecretKeys({ password, keyType })).toBe(`0x${privateKey}`)
  await expect(vault.keyring.signMessage({ password: 'wrong', messages: [message] })).rejects.toThrow()
})

it('makes an account of an imported key', async () => {
  const importedCredential = await encryptImportedCredential({ credential: { privateKey }, password })
  const vault = createWalletVault('imported')
  const keyring = new ImportedKeyring(vault)
  const params = { password, importedCredential, networks: [networkId], createAtNetwork: networkId }
  const [account] = await keyring.prepareAccounts(params)
  const publicKey = account?.pub ?? ''
  expect(account).toMatchObject({
    id: `imported--60--${publicKey}`,
    name: '',
    path: '',
    address: addresses[0],
    networks: undefined,
    createAtNetwork: networkId,
  })
  // An EVM key has the same address everywhere.
  await expect(
    keyring.basePrepareAccountsImported(params, { onlyAvailableOnCertainNetworks: true }),
  ).rejects.toThrow('imported account address is empty of network: evm--1')
  await expect(keyring.prepareAccounts({ ...params, password: 'wrong' })).rejects.toThrow()

  const { serviceNetwork } = createVaultBackground()
  const network = { ...(await serviceNetwork.getNetwork({ networkId })), chainId: '5' }
  const services = {
    ...withCredentials({ [account?.id ?? '']: importedCredential }),
    serviceNetwork: { ...serviceNetwork, getNetwork: async () => network },
  }
  const signer = createTestVault({ account, services }).keyring
  const [signature = ''] = await signer.signMessage({
    password,
    messages: [{ type: EMessageTypesEth.PERSONAL_SIGN, message: 'hello' }],
  })
  expect(verifyMessage('hello', signature).toLowerCase()).toBe(addresses[0])
  const encodedTx = { to: addresses[1], nonce: 0, gas: '0x5208', gasPrice: '0x1' }
  const { rawTx } = await signer.signTransaction({ password, unsignedTx: { encodedTx } })
  expect(Transaction.from(rawTx).chainId).toBe(1n)
})

it('watches valid addresses only', async () => {
  const keyring = new WatchingKeyring(createWalletVault('watching'))
  const params = { createAtNetwork: networkId, networks: [networkId] }
  const address = getAddress(addresses[1])
  expect(await keyring.prepareAccounts({ ...params, address })).toMatchObject([
    { id: `watching--60--${addresses[1]}`, address: addresses[1], networks: undefined },
  ])
  await expect(keyring.prepareAccounts({ ...params, address: '0x12' })).rejects.toThrow(InvalidAddress)
  const xpub = { ...params, address: 'xpub', xpub: 'xpub', addresses: { '0/0': 'first' } }
  expect(await keyring.basePrepareUtxoWatchingAccounts(xpub)).toMatchObject([
    { id: 'watching--60--xpub', xpub: 'xpub', address: 'first' },
  ])
})

describe('a hardware wallet', () => {
  const dbDevice = { connectId: 'connect', deviceId: 'device' } as DBDevice
  const deviceParams = {
    dbDevice,
    dbWallet: {} as RefilledWallet,
    deviceCommonParams: { useEmptyPassphrase: true },
    confirmOnDevice: EConfirmOnDeviceType.LastItem,
  }
  const params = { deviceParams, deriveInfo, indexes: [0, 1] }
  const keyring = new HardwareKeyring(createWalletVault('hw-1'))
  const usedIndexes = [0, 1]

  it('is asked for a batch of addresses', async () => {
    const found = await keyring.baseGetDeviceAccountAddresses({
      params,
      usedIndexes,
      sdkGetAddressFn: async ({ connectId, deviceId, pathPrefix, pathSuffix, showOnDevice }) => ({
        success: true,
        payload: usedIndexes.map((index) => ({
          path: `${pathPrefix}/${pathSuffix.replace('{index}', String(index))}`,
          address: `${connectId} ${deviceId} ${showOnDevice(index)}`,
        })),
      }),
    })
    expect(found).toEqual([
      { path: "m/44'/60'/0'/0/0", address: 'connect device false', __hwExtraInfo__: {} },
      { path: "m/44'/60'/0'/0/1", address: 'connect device true', __hwExtraInfo__: {} },
    ])
    const refused = keyring.baseGetDeviceAccountAddresses({
      params,
      usedIndexes,
      sdkGetAddressFn: async () => ({
        success: false,
        payload: { code: HardwareErrorCode.ActionCancelled },
      }),
    })
    await expect(refused).rejects.toThrow(UserCancel)
  })

  it('has told its addresses when it was asked for several chains', async () => {
    const answers = await Promise.all(
      usedIndexes.map(async (index): Promise<HwAllNetworkAddress> => {
        const request = await keyring.buildHwAllNetworkPrepareAccountsParams({ ...deriveInfo, index })
        const { network = '', path = '' } = request ?? {}
        return { network, path, payload: { address: addresses[index], root_fingerprint: 7 } }
      }),
    )
    const read = (hwAllNetworkPrepareAccountsResponse?: HwAllNetworkAddress[]) =>
      keyring.getAllNetworkPrepareAccounts({
        params: { ...params, hwAllNetworkPrepareAccountsResponse },
        usedIndexes,
        hwSdkNetwork: 'evm',
        buildPath: ({ index }) => buildPathFromTemplate({ ...deriveInfo, index }),
        buildResultAccount: ({ account }) => ({
          path: account.path,
          address: account.success === false ? '' : account.payload?.address,
        }),
      })
    expect(await read(answers)).toEqual({
      success: true,
      payload: usedIndexes.map((index) => ({
        path: `m/44'/60'/0'/0/${index}`,
        address: addresses[index],
        __hwExtraInfo__: { rootFingerprint: 7 },
      })),
    })
    expect(await read()).toBeUndefined()
    expect(await read(answers.slice(1))).toBeUndefined()
  })
})

describe('an air-gap wallet', () => {
  const account = createAccount({ id: 'qr-1--account' })
  const wallet = {
    xfp: 'f00d--taproot',
    airGapAccountsInfo: {
      accounts: [{ path: "m/44'/60'/0'", extendedPublicKey: 'xpub' }, { path: "m/44'/60'/0'/0/7" }],
    },
  } as RefilledWallet
  const createKeyring = (exchangeAirGapUR: VaultBackground['serviceQrWallet']['exchangeAirGapUR']) =>
    new QrKeyring(
      createTestVault({
        account,
        services: {
          localDb: { ...createVaultBackground().localDb, getWallet: async () => wallet },
          serviceQrWallet: { ...createVaultBackground().serviceQrWallet, exchangeAirGapUR },
        },
      }),
    )

  it('signs one request after the other', async () => {
    let open = 0
    const keyring = createKeyring(async ({ ur }) => {
      open += 1
      expect(open).toBe(1)
      await wait(1)
      open -= 1
      return { ...ur, type: 'signature' }
    })
    const sign = () =>
      keyring.baseSignByQrcode({
        signRequestUrBuilder: async ({ requestId, xfp, path, chainId }) => ({
          type: 'request',
          cbor: bytesHelpers.utf8ToBytes([requestId, xfp, path, chainId].join()),
        }),
        signedResultBuilder: async ({ signatureUr: { type, cbor }, requestId }) =>
          [type, bytesHelpers.bytesToText(cbor).replace(requestId, 'id')].join(),
      })
    const expected = "signature,id,f00d,m/44'/60'/0'/0/0,1"
    expect(await Promise.all([sign(), sign()])).toEqual([expected, expected])
  })

  it('finds the exported key of an account, or the one above it', async () => {
    const keyring = createKeyring(async ({ ur }) => ur)
    const find = (index: number) =>
      keyring.findAirGapAccountInPrepareAccounts(
        { password: '', indexes: [index], deriveInfo },
        { index, wallet },
      )
    const [parent, own] = wallet.airGapAccountsInfo?.accounts ?? []
    expect(await find(7)).toEqual({ fullPath: "m/44'/60'/0'/0/7", airGapAccount: own })
    expect(await find(1)).toEqual({
      fullPath: "m/44'/60'/0'/0/1",
      airGapAccount: parent,
      childPathTemplate: '0/{index}',
    })
  })

  it('shows addresses for comparison, and accepts the answer to that request only', async () => {
    const verify = (answer: (asked: DeviceRequest) => DeviceRequest) =>
      createKeyring(async ({ ur }) =>
        new KelvraRequestDeviceQR(answer(KelvraRequestDeviceQR.fromUR(ur).data)).toUR(),
      ).verifyQrWalletAddressByTwoWayScan({ deriveInfo }, { indexes: [1] })
    const result = [{ path: "m/44'/60'/0'/0/1", address: addresses[1] }]

    expect(
      await verify(({ requestId, xfp, params }) => {
        expect({ xfp, params }).toEqual({
          xfp: 'f00d',
          params: [{ chain: 'evm', path: "m/44'/60'/0'/0/1" }],
        })
        return { requestId, result }
      }),
    ).toEqual([{ ...result[0], publicKey: '' }])
    await expect(verify(() => ({ requestId: 'older', result }))).rejects.toThrow(
      KelvraErrorAirGapInvalidQrCode,
    )
    await expect(verify(({ requestId }) => ({ requestId }))).rejects.toThrow(KelvraErrorAirGapInvalidQrCode)
  })
})

it('lets the wallet of an external account sign and send', async () => {
  const account = createAccount({
    id: 'external--60--injected',
    address: '',
    connectedAddresses: { [networkId]: addresses.join() },
    selectedAddress: { [networkId]: 1 },
  })
  const asked: unknown[] = []
  const signedTx = { txid: '0x1', rawTx: '', encodedTx: {} }
  const vault = createTestVault({
    account,
    services: {
      serviceDappSide: {
        signMessage: async (request) => [`${asked.push(request)}`],
        sendTransaction: async (request) => {
          asked.push(request)
          return signedTx
        },
      },
    },
  })
  const keyring = new ExternalKeyring(vault)
  const params = { password: '', unsignedTx: { encodedTx: {} } }
  expect(await keyring.baseSendTransactionByExternalWallet(params)).toBe(signedTx)
  expect(await keyring.baseSignMessageByExternalWallet({ password: '', messages: [] })).toEqual(['2'])
  expect(asked).toMatchObject([
    { networkId, params, account: { address: getAddress(addresses[1]) } },
    { networkId, params: { messages: [] } },
  ])
  await expect(keyring.prepareAccounts()).rejects.toThrow('prepareAccounts is not supported')
})
