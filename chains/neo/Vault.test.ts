/*
 * Takes a Neo N3 vault through payments, site calls and signed messages, with a simulated device
 * and a simulated node. The device signs with a key that a test can choose, but always reports the
 * public key of ownKey. The node is shared by the tests and keeps its state: pay moves its block
 * count on by 50 each time, so tests that depend on the height set it first. Known transaction ids
 * stay known once added.
 */
import { p256 } from '@noble/curves/nist.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { expect, it } from 'vitest'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { NEO_GAS_TOKEN_ADDRESS } from '@shared/constants/nativeCoins'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../testing/createDeviceVault'
import { createVaultBackground } from '../testing/testVault'
import { getScriptHash } from './addresses/neoAddress'
import { getKeyAddress } from './addresses/verificationScript'
import { settings } from './settings'
import { Vault } from './Vault'

const { bytesToHex, hexToBytes, toBuffer, utf8ToBytes } = bytesHelpers
const path = "m/44'/888'/0'/0/0"
const [ownKey, otherKey] = [new Uint8Array(32).fill(1), new Uint8Array(32).fill(2)]
const publicKey = Uint8Array.from(p256.getPublicKey(ownKey))
const [address, friend] = [getKeyAddress(publicKey), 'NM7Aky765FG8NhhwtxjXRx7jEL1cnw7PBP']
const gas = {
  address: NEO_GAS_TOKEN_ADDRESS,
  decimals: 8,
  symbol: 'GAS',
  name: 'GAS',
  isNative: true,
}
const known = createVaultBackground()
/** What the network's node says. */
const node = { blockCount: 1000, knownTxids: new Set<unknown>() }

/**
 * The key only changes what the device signs with. The account and the reported public key stay
 * those of ownKey.
 */
const createVault = (key: Uint8Array = ownKey) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.neon3,
    account: { path, address },
    services: {
      serviceToken: { getToken: async () => gas },
      serviceCustomRpc: { ...known.serviceCustomRpc, getCustomRpcForNetwork: async () => undefined },
      serviceAccountProfile: {
        ...known.serviceAccountProfile,
        // Stands for the node behind the proxy: it tells the height, and for other methods looks
        // the first parameter up among the known ids. An unknown one throws, as a node answers
        // with an error there.
        sendProxyRequest: async ({ body: [item] }) => {
          const { method, params } = Object(item?.params)
          if (method === 'getblockcount') return [node.blockCount]
          if (node.knownTxids.has(params[0])) return [{}]
          throw new Error('Unknown transaction')
        },
      },
    },
    answers: createDeviceSdk({
      handlers: {
        NeoGetAddress: async () => ({
          type: 'NeoAddress',
          message: { address, public_key: bytesToHex(publicKey) },
        }),
        NeoSignTx: async ({ raw_tx = '', network_magic = 0 }) => {
          // Neo signs the network's number, as four little-endian bytes, before the transaction's
          // hash. A signature for one network is thus no good on another.
          const network = new Uint8Array(4)
          new DataView(network.buffer).setUint32(0, network_magic, true)
          const signed = Uint8Array.from([...network, ...sha256(hexToBytes(raw_tx))])
          // The curve library hashes these 36 bytes once more with SHA-256 before it signs.
          const signature = bytesToHex(p256.sign(signed, key))
          return { type: 'NeoSignedTx', message: { signature, public_key: bytesToHex(publicKey) } }
        },
      },
    }),
  })

const common = { feeDecimals: 8, feeSymbol: 'GAS', nativeDecimals: 8, nativeSymbol: 'GAS' }
const feeInfo = { common, feeNeoN3: { systemFee: '100', networkFee: '120', priorityFee: '5' } }

/**
 * Goes the whole way of a payment in the app's order: build, set the fee, renew, decode, sign.
 * With maxSendAmount, the amount of 1.5 is replaced by that one.
 */
async function pay({ key = ownKey, maxSendAmount }: { key?: Uint8Array; maxSendAmount?: string } = {}) {
  const vault = createVault(key)
  const transfersInfo = [{ from: address, to: friend, amount: '1.5', tokenInfo: gas }]
  const built = await vault.buildUnsignedTx({ transfersInfo })
  const updated = await vault.updateUnsignedTx({
    unsignedTx: built,
    feeInfo,
    nativeAmountInfo: maxSendAmount ? { maxSendAmount } : { amount: '1.5' },
  })
  // Time passes between the fee and the signature, so that renewUnsignedTx has something to renew.
  node.blockCount += 50
  const unsignedTx = await vault.renewUnsignedTx(updated)
  const decodedTx = await vault.buildDecodedTx({ unsignedTx })
  const signedTx = await vault.signTransaction({ unsignedTx, password: '', deviceParams })
  // The transaction was decoded before it was signed, so the id is taken from the signed one.
  // findObstacle needs it to ask the node.
  return { vault, signedTx, decodedTx: { ...decodedTx, txid: signedTx.txid } }
}

it('pays from a device’s account what is shown, and lives for a while from the signature', async () => {
  node.blockCount = 1000
  const { signedTx, decodedTx } = await pay()
  expect(decodedTx.actions[0]?.assetTransfer?.sends).toMatchObject([{ to: friend, amount: '1.5' }])
  // The network fee is 120 with the priority fee of 5 added. The height is 1050 at renewal, and
  // the last block 1150, so the payment has 100 blocks from then, not from when it was built.
  expect(signedTx.encodedTx).toMatchObject({
    sysfee: '100',
    netfee: '125',
    validuntilblock: 1150,
    signers: [{ account: getScriptHash(address), scopes: 'CalledByEntry' }],
  })
  // The raw transaction has to end with the device's signature and, after it, the account's public
  // key.
  const witness = `01420c40${signedTx.signature}280c21${bytesToHex(publicKey)}4156e7b327`
  expect(bytesToHex(toBuffer(signedTx.rawTx, 'base64')).endsWith(witness)).toBe(true)

  // The fees are 100 + 125 = 225 of the smallest units, or 0.00000225 GAS. Together with this
  // amount that makes exactly 10 GAS.
  const all = await pay({ maxSendAmount: '9.99999775' })
  expect(all.decodedTx.actions[0]?.assetTransfer?.sends).toMatchObject([{ to: friend, amount: '9.99999775' }])
  // The device still reports the right public key here, so only verifying the signature itself can
  // find the difference.
  await expect(pay({ key: otherKey })).rejects.toThrow(`The signature isn’t that of ${address}`)
})

// The script is the same in both cases, and only the signer's scope differs. Global lets contracts
// use the account's signature beyond the called one, so showing a mere transfer would hide what is
// being signed.
it('shows no harmless transfer where the token’s contract gets all rights', async () => {
  const vault = createVault()
  const transfer = { fromAddress: address, toAddress: friend, tokenScriptHash: gas.address, amount: '1' }
  const encodedTx = await vault.buildTransferTransaction(transfer)
  const readKind = async (scopes: string) => {
    const signers = [{ account: getScriptHash(address), scopes }]
    const { actions } = await vault.buildDecodedTx({ unsignedTx: { encodedTx: { ...encodedTx, signers } } })
    return actions.map(({ type }) => type)
  }
  expect(await readKind('CalledByEntry')).toEqual(['ASSET_TRANSFER'])
  expect(await readKind('Global')).toEqual(['FUNCTION_CALL'])
})

it('gives a payment up only once no block takes it any more', async () => {
  node.blockCount = 1000
  const { vault, decodedTx } = await pay()
  const find = () => vault.findObstacle({ decodedTx })
  // The height is 1050 after pay, and the payment may get in up to 1150. At 1200 it has run out
  // for certain.
  expect(await find()).toBeUndefined()
  node.blockCount = 1200
  expect(await find()).toEqual({ hasRunOut: true, isCertain: true })
  // Once the node knows the transaction, the height no longer counts: it is past the last block,
  // yet nothing stands in the way.
  node.knownTxids.add(decodedTx.txid)
  expect(await find()).toBeUndefined()
})

it('has the accounts of the device, and puts calls of sites together', async () => {
  const vault = createVault()
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await vault.keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ path, address, pub: bytesToHex(publicKey) }])

  const call = await vault.createInvokeInputs({
    scriptHash: gas.address,
    operation: 'vote',
    args: [{ type: 'Address', value: address }, null],
  })
  // An address becomes the script hash that contracts take, and an empty argument keeps its place,
  // since arguments go by position.
  expect(call.args).toEqual([{ type: 'Hash160', value: getScriptHash(address) }, null])
  // The scope is given as a number here, while the transactions above have it by name.
  const signers = [{ account: getScriptHash(address), scopes: 1 }]
  const encodedTx = await vault.createNeo3InvokeTx({ invokeArgs: [call], signers })
  expect((await vault.buildDecodedTx({ unsignedTx: { encodedTx } })).actions).toMatchObject([
    { type: 'FUNCTION_CALL' },
  ])
  expect(await vault.signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })).toBeTruthy()
  // The same call with only another account among its signers. The device's account has nothing to
  // sign in it, so the vault must refuse.
  const others = { ...encodedTx, signers: [{ account: getScriptHash(friend), scopes: 'CalledByEntry' }] }
  const unsignedTx = { encodedTx: others }
  await expect(vault.signTransaction({ unsignedTx, password: '', deviceParams })).rejects.toThrow('to sign')
})

// Puts the signed bytes together by hand and verifies the signature over them, so a change of the
// message's form shows up even if the vault agrees with itself.
it('signs messages in the form that sites check', async () => {
  const messages = [{ type: EMessageTypesCommon.SIMPLE_SIGN, message: 'Hi', payload: { hasSalt: true } }]
  const [answer = ''] = await createVault().keyring.signMessage({ messages, password: '', deviceParams })
  const { signature, salt } = JSON.parse(answer)
  expect(salt).toMatch(/^[\da-f]{32}$/)
  const start = new Uint8Array(49)
  start.set([1], 25)
  // The length of the text that follows: 32 characters of salt and 2 of “Hi” make 34. The salt
  // counts as text, not as 16 bytes.
  start.set([34], 48)
  const digest = sha256(Uint8Array.from([...start, ...utf8ToBytes(`${salt}Hi`)]))
  // Four zero bytes stand where a transaction has its network's number, so a signed message can't
  // pass for a transaction of a network with another number.
  const signed = Uint8Array.from([0, 0, 0, 0, ...digest])
  expect(p256.verify(hexToBytes(signature), signed, publicKey)).toBe(true)
})
