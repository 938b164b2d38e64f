import { secp256k1 } from '@noble/curves/secp256k1.js'
import { hexToBytes } from '@noble/hashes/utils.js'
import { expect, it } from 'vitest'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { serverCalls } from '@shared/endpoints/serverCalls'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DBAccount } from '@shared/types/dbAccount'
import { createInvoice } from '../../../tests/support/lightning/createInvoice'
import { SimulatedLightningService } from '../../../tests/support/lightning/SimulatedLightningService'
import type { VaultBackground } from '../../base/types'
import { testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createHardwareSdk } from '../../testing/testDevices'
import { createVaultBackground } from '../../testing/testVault'
import { settings } from '../settings'
import { Vault } from '../Vault'

const lightning = new SimulatedLightningService()
const { lightning: network } = presetNetworksMap

const sdk = createHardwareSdk(createDeviceSdk())

const accounts: DBAccount[] = []
const tokens = new Map<string, string>()
const known = createVaultBackground()
const backgroundApi: VaultBackground = {
  ...known,
  callServer: async (name, request, options) => {
    const answer = await lightning.answer({
      path: serverCalls[name].path,
      fields: { ...request },
      token: options?.token,
    })
    if (answer.code !== 0) throw Object.assign(new Error(answer.message), { code: answer.code })
    return JSON.parse(JSON.stringify(answer.data))
  },
  serviceAccount: { ...known.serviceAccount, getDBAccount: async () => checkIsDefined(accounts[0]) },
  serviceNetwork: { ...known.serviceNetwork, getNetwork: async () => network },
  serviceHardware: { getSDKInstance: async () => sdk },
  servicePassword: {
    ...known.servicePassword,
    promptPasswordVerifyByWallet: async () => ({ password: '', deviceParams }),
  },
  simpleDb: {
    ...known.simpleDb,
    lightning: {
      getCredential: async ({ address }) => tokens.get(address),
      updateCredential: async ({ address, credential }) => void tokens.set(address, credential),
    },
  },
}

it('has a hardware device prove its accounts and allow payments', async () => {
  const createVault = (accountId: string) => {
    const vault = new Vault({ backgroundApi, networkId: network.id, accountId, walletId: 'hw-1' })
    vault.addKeyring()
    return vault
  }
  const prepare = { indexes: [0], deriveInfo: settings.accountDeriveInfo.default, deviceParams }
  const [account] = await createVault('').keyring.prepareAccounts({ ...prepare, password: '' })
  accounts.push(checkIsDefined(account))
  expect(account).toMatchObject({
    id: "hw-1--m/44'/1280197187'/0'",
    address: 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu',
  })

  const vault = createVault(checkIsDefined(account).id)
  expect(await vault.checkToken()).toBe(false)
  await vault.exchangeToken()
  expect(await vault.checkToken()).toBe(true)
  lightning.expireTokens()
  expect(await vault.checkToken()).toBe(false)

  const { paymentRequest: to } = createInvoice({ millisatoshis: 1_500_000 })
  const unsignedTx = await vault.buildUnsignedTx({ transfersInfo: [{ from: '', to, amount: '' }] })
  const { rawTx } = await vault.signTransaction({ unsignedTx, password: '', deviceParams })
  expect(Object.keys(JSON.parse(rawTx)).join()).toBe(
    'amount,created,expired,nonce,paymentHash,paymentRequest,randomSeed,signature,testnet',
  )

  const { btcSignMessage } = sdk
  sdk.btcSignMessage = (connectId, deviceId, question) =>
    btcSignMessage(connectId, deviceId, { ...question, messageHex: '00' })
  await expect(vault.signTransaction({ unsignedTx, password: '', deviceParams })).rejects.toThrow(
    'isn’t that of',
  )

  const k1 = 'ab'.repeat(32)
  const url = `https://site.com/login?tag=login&k1=${k1}`
  const login = { tag: 'login', url, callback: url, k1 } as const
  const address = new URL(await vault.keyring.lnurlAuth({ lnurlDetail: login, password: '', deviceParams }))
  const [signature, digest, key] = ['sig', 'k1', 'key'].map((name) =>
    hexToBytes(address.searchParams.get(name) ?? ''),
  )
  expect(secp256k1.verify(signature, digest, key, { prehash: false, format: 'der' })).toBe(true)
  const order = { ...login, tag: 'payRequest' } as const
  await expect(vault.keyring.lnurlAuth({ lnurlDetail: order, password: '', deviceParams })).rejects.toThrow(
    'invalid tag',
  )
})
