import { HDKey } from '@scure/bip32'
import { mnemonicToSeedSync } from '@scure/bip39'
import { p2pkh, p2sh, p2tr, p2wpkh, Script, Transaction } from '@scure/btc-signer'
import { describe, expect, it } from 'vitest'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import { AddressNotSupportSignMethodError, KelvraErrorAirGapInvalidQrCode } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { DBDevice } from '@shared/types/dbDevice'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { BtcDeviceTransaction, VaultBackground } from '../../base/types'
import { createAirGapSdk, createHardwareSdk } from '../../testing/testDevices'
import { createVaultBackground } from '../../testing/testVault'
import { addressToScriptPk } from '../sdk/addresses'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { parsePsbt } from '../sdk/psbt'
import { createBtcVault, password } from '../testing/createBtcVault'
import { readEncodedTx } from '../transactions/readEncodedTx'

const { bytesToHex, hexToBytes } = bytesHelpers
const root = HDKey.fromMasterSeed(mnemonicToSeedSync(`${'abandon '.repeat(11)}about`))
const network = getBtcForkNetwork('btc')
const friend = '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA'

const kinds = [
  ['BIP44', "m/44'/0'/0'"],
  ['default', "m/49'/0'/0'"],
  ['BIP84', "m/84'/0'/0'"],
  ['BIP86', "m/86'/0'/0'"],
] as const

/** The account has two coins, on its first address and on one for change. */
async function createAccount(
  deriveType: string,
  options: { walletId?: string; services?: Partial<VaultBackground>; params?: object } = {},
) {
  const { world, prepare } = await createBtcVault({ impl: 'btc', deriveType, ...options })
  const { vault, account } = await prepare(options.params)
  const derived = await vault.deriveAddressesByPaths({
    dbAccount: account,
    paths: [`${account.path}/0/0`, `${account.path}/1/4`],
  })
  for (const [path, address] of Object.entries(derived)) {
    const source = new Transaction({ allowUnknownInputs: true, disableScriptCheck: true })
    source.addInput({ txid: '01'.repeat(32), index: 0, finalScriptSig: new Uint8Array() })
    source.addOutput({ script: addressToScriptPk({ address, network }), amount: 60_000n })
    world.utxos.push({ txid: source.id, vout: 0, value: '60000', address, path })
    world.rawTxs[source.id] = bytesToHex(source.unsignedTx)
  }
  const transfersInfo = [{ from: account.address, to: friend, amount: '0.001', opReturn: 'Für Elise' }]
  const unsignedTx = await vault.buildUnsignedTx({ transfersInfo })
  return { vault, account, unsignedTx }
}

const payTo = (key: Uint8Array, path: string) => {
  if (path.startsWith("m/44'")) return p2pkh(key)
  if (path.startsWith("m/49'")) return p2sh(p2wpkh(key))
  return path.startsWith("m/84'") ? p2wpkh(key) : p2tr(key.subarray(1))
}
const readPath = (address_n: number[]) =>
  ['m', ...address_n.map((part) => (part >= 0x80000000 ? `${part - 0x80000000}'` : part))].join('/')

const deviceParams = {
  dbDevice: { connectId: 'connect', deviceId: 'device' } as DBDevice,
  dbWallet: {} as RefilledWallet,
  deviceCommonParams: { useEmptyPassphrase: true },
}

describe('a hardware device', () => {
  /** Builds the transaction from what it is told alone, as a device does. */
  const sign = ({ inputs, outputs, refTxs }: BtcDeviceTransaction): string => {
    const transaction = new Transaction({ allowUnknownOutputs: true, allowLegacyWitnessUtxo: true })
    const keys = inputs.map(({ address_n, prev_hash: txid, prev_index: index, amount }) => {
      const path = readPath(address_n)
      const key = root.derive(path)
      const { script, ...payment } = payTo(checkIsDefined(key.publicKey), path)
      const source = checkIsDefined(refTxs.find(({ hash }) => hash === txid))
      expect(source.bin_outputs[index]).toEqual({ amount, script_pubkey: bytesToHex(script) })
      const witnessUtxo = { script, amount: BigInt(amount) }
      const { redeemScript, tapInternalKey } = {
        redeemScript: undefined,
        tapInternalKey: undefined,
        ...payment,
      }
      transaction.addInput({ txid, index, witnessUtxo, redeemScript, tapInternalKey })
      return checkIsDefined(key.privateKey)
    })
    for (const output of outputs) {
      const amount = BigInt(output.amount)
      if ('op_return_data' in output) {
        transaction.addOutput({
          script: Script.encode(['RETURN', hexToBytes(output.op_return_data)]),
          amount,
        })
      } else if ('address' in output) transaction.addOutputAddress(output.address, amount)
      else {
        const path = readPath(output.address_n)
        transaction.addOutput({
          script: payTo(checkIsDefined(root.derive(path).publicKey), path).script,
          amount,
        })
      }
    }
    for (const [index, key] of keys.entries()) transaction.signIdx(key, index)
    transaction.finalize()
    return transaction.hex
  }
  const sdk = createHardwareSdk({
    allNetworkGetAddress: async (_connectId, _deviceId, { bundle }) => ({
      success: true,
      payload: bundle.map((item) => ({
        ...item,
        payload: { xpub: root.derive(item.path).publicExtendedKey, root_fingerprint: root.fingerprint },
      })),
    }),
    btcSignTransaction: async (_connectId, _deviceId, transaction) => ({
      success: true,
      payload: { serializedTx: sign(transaction) },
    }),
    btcSignMessage: async (_connectId, _deviceId, { path, dAppSignType = 'none' }) => ({
      success: true,
      payload: { address: '', signature: `${path} ${dAppSignType}` },
    }),
  })
  const services = { serviceHardware: { getSDKInstance: async () => sdk } }
  const createDevice = (deriveType: string) =>
    createAccount(deriveType, { walletId: 'hw-1', services, params: { deviceParams } })

  it.each(kinds)('has the same %s accounts, and signs the same payments', async (deriveType, path) => {
    const software = await createAccount(deriveType)
    const { vault, account } = await createDevice(deriveType)
    const { address, xpub, xpubSegwit, pub } = software.account
    expect(account).toMatchObject({ address, xpub, pub, path })
    // Without the root's fingerprint, which servers don't need.
    expect(account.xpubSegwit).toBe(xpubSegwit?.replace(/\[.*\]|\/<.*\*/g, ''))

    const { unsignedTx } = software
    const { txid } = await vault.signTransaction({ unsignedTx, password: '', deviceParams })
    expect(txid).toBe((await software.vault.signTransaction({ unsignedTx, password })).txid)
  })

  it('pays nobody else', async () => {
    const { vault, unsignedTx } = await createDevice('BIP84')
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { rawTx: serializedTx } = await vault.signTransaction({ unsignedTx, password: '', deviceParams })
    const other = {
      ...encodedTx,
      outputs: encodedTx.outputs.map((output) =>
        output.address === friend ? { ...output, value: '1' } : output,
      ),
    }
    sdk.btcSignTransaction = async () => ({ success: true, payload: { serializedTx } })
    const signing = vault.signTransaction({ unsignedTx: { encodedTx: other }, password: '', deviceParams })
    await expect(signing).rejects.toThrow('another transaction')
  })

  it('signs texts, for sites with taproot accounts only', async () => {
    const signText = async (deriveType: string, type: string, isFromDApp: boolean) => {
      const { vault } = await createDevice(deriveType)
      const messages = [{ type, message: 'hello', payload: { isFromDApp } }]
      return vault.keyring.signMessage({ messages, password: '', deviceParams })
    }
    const { BIP322, ECDSA } = EMessageTypesBtc
    expect(await signText('BIP84', ECDSA, false)).toEqual(["m/84'/0'/0'/0/0 none"])
    expect(await signText('BIP86', ECDSA, true)).toEqual(["m/86'/0'/0'/0/0 ecdsa"])
    await expect(signText('BIP84', ECDSA, true)).rejects.toThrow(AddressNotSupportSignMethodError)
    await expect(signText('BIP84', BIP322, false)).rejects.toThrow(AddressNotSupportSignMethodError)
  })
})

describe('an air-gap device', () => {
  const wallet = {
    xfp: root.fingerprint.toString(16).padStart(8, '0'),
    airGapAccountsInfo: {
      accounts: kinds.map(([, path]) => ({ path, extendedPublicKey: root.derive(path).publicExtendedKey })),
    },
  } as RefilledWallet

  /** Finds its keys by what the PSBT says of them. */
  const sign = (psbt: Uint8Array): string => {
    const transaction = parsePsbt(bytesToHex(psbt))
    for (let index = 0; index < transaction.inputsLength; index += 1) {
      const { bip32Derivation, tapBip32Derivation } = transaction.getInput(index)
      const { fingerprint, path } = checkIsDefined(
        bip32Derivation?.[0]?.[1] ?? tapBip32Derivation?.[0]?.[1].der,
      )
      expect(fingerprint).toBe(root.fingerprint)
      transaction.signIdx(checkIsDefined(root.derive(readPath(path)).privateKey), index)
    }
    return bytesToHex(transaction.toPSBT())
  }
  const createDevice = (deriveType: string, answer = sign) =>
    createAccount(deriveType, {
      walletId: 'qr-1',
      services: {
        localDb: { ...createVaultBackground().localDb, getWallet: async () => wallet },
        serviceQrWallet: {
          getAirGapSdk: async () =>
            createAirGapSdk({
              btc: {
                ...createAirGapSdk({}).btc,
                generatePSBT: (cbor) => ({ type: 'crypto-psbt', cbor }),
                parsePSBT: ({ cbor }) => bytesToHex(cbor),
              },
            }),
          exchangeAirGapUR: async ({ ur }) => ({ ...ur, cbor: hexToBytes(answer(ur.cbor)) }),
        },
      },
    })

  it.each(kinds)('has the same %s accounts, and signs the same payments', async (deriveType) => {
    const software = await createAccount(deriveType)
    const { vault, account } = await createDevice(deriveType)
    const { address, xpub, path } = software.account
    expect(account).toMatchObject({ address, xpub, path })
    const { unsignedTx } = software
    const { txid } = await vault.signTransaction({ unsignedTx, password: '' })
    expect(txid).toBe((await software.vault.signTransaction({ unsignedTx, password })).txid)
  })

  it('can’t answer with another payment, or with some other QR code', async () => {
    const { unsignedTx } = await createAccount('BIP84')
    let earlier = ''
    const first = await createDevice('BIP84', (psbt) => (earlier = sign(psbt)))
    await first.vault.signTransaction({ unsignedTx: first.unsignedTx, password: '' })
    const transfersInfo = [{ from: '', to: friend, amount: '0.0002' }]
    const { vault } = await createDevice('BIP84', () => earlier)
    const other = await vault.buildUnsignedTx({ transfersInfo })
    await expect(vault.signTransaction({ unsignedTx: other, password: '' })).rejects.toThrow('don’t match')
    const confused = await createDevice('BIP84', () => 'ff')
    const signing = confused.vault.signTransaction({ unsignedTx, password: '' })
    await expect(signing).rejects.toThrow(KelvraErrorAirGapInvalidQrCode)
  })
})
