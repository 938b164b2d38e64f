/*
 * Checks the keyring of air-gap devices against a software account of the same phrase. The device
 * is played by a function that receives the PSBT, signs with keys it derives from the origins
 * written there, and returns it. createAccount prepares a funded vault with an unsigned payment,
 * and createDevice does the same with a QR wallet whose answer a test can replace. That way wrong
 * answers can be given to the vault as well as right ones.
 */
import { HDKey } from '@scure/bip32'
import { mnemonicToSeedSync } from '@scure/bip39'
import { Transaction } from '@scure/btc-signer'
import { describe, expect, it } from 'vitest'
import { KelvraErrorAirGapInvalidQrCode } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { VaultBackground } from '../../base/types'
import { createAirGapSdk } from '../../testing/testDevices'
import { createVaultBackground } from '../../testing/testVault'
import { addressToScriptPk } from '../sdk/addresses'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { parsePsbt } from '../sdk/psbt'
import { createBtcVault, password } from '../testing/createBtcVault'
import { buildSitePsbtTx } from '../transactions/buildSitePsbtTx'

const { bytesToHex, hexToBytes } = bytesHelpers
/**
 * The tests hold only if the test vault has this same phrase, as accounts and ids from both are
 * compared.
 */
const root = HDKey.fromMasterSeed(mnemonicToSeedSync(`${'abandon '.repeat(11)}about`))
const network = getBtcForkNetwork('btc')
const friend = '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA'

/**
 * Each kind with the path of its first account. All three steps are hardened, so the extended
 * public key of that level must come from the device; the addresses below it follow without a
 * private key.
 */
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
  const memo = 'Für Elise'
  // 0.001 is 100000 units and each coin has 60000, so both are spent and 20000 remain for fee and
  // change. The device thus has to find a key on either branch.
  const transfersInfo = [{ from: account.address, to: friend, amount: '0.001', memo, opReturn: memo }]
  const unsignedTx = await vault.buildUnsignedTx({ transfersInfo })
  return { vault, account, unsignedTx }
}

/**
 * Turns path numbers back into text. From 0x80000000 upwards a step is hardened: 0x80000054
 * becomes 84', while 4 stays 4.
 */
const readPath = (address_n: number[]) =>
  ['m', ...address_n.map((part) => (part >= 0x80000000 ? `${part - 0x80000000}'` : part))].join('/')

describe('an air-gap device', () => {
  // Holds public data only. The fingerprint is written as eight hex digits, with zeros in front
  // where the number is short.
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
      // Taproot inputs carry the origin in a field of their own, one level deeper under der; other
      // kinds have it in bip32Derivation.
      const { fingerprint, path } = checkIsDefined(
        bip32Derivation?.[0]?.[1] ?? tapBip32Derivation?.[0]?.[1].der,
      )
      expect(fingerprint).toBe(root.fingerprint)
      // The key comes from the path in the PSBT and nothing else. A wrong path gives a key that
      // doesn't fit the input, and signIdx throws.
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
                // The bare PSBT bytes travel as cbor in both directions, so that no QR encoding
                // takes part in these tests.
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
    // For BIP44 the signatures are part of the id, so equal ids mean equal signatures; this works
    // because their nonces are derived from key and message, not drawn at random. For the other
    // kinds equal ids show that the same payment was signed.
    expect(txid).toBe((await software.vault.signTransaction({ unsignedTx, password })).txid)
  })

  it('finds its keys in what a site wrote', async () => {
    const { vault, account } = await createDevice('BIP86')
    const psbt = new Transaction()
    const script = addressToScriptPk({ address: account.address, network })
    psbt.addInput({ txid: '01'.repeat(32), index: 0, witnessUtxo: { script, amount: 9000n } })
    psbt.addOutputAddress(friend, 8000n)
    const encodedTx = buildSitePsbtTx({ psbt, network, account, coins: [] })
    const { rawTx } = await vault.signTransaction({ unsignedTx: { encodedTx }, password: '' })
    // Without signOnly the transaction is finalised, which needs a signature on its input. A raw
    // form therefore shows that the key was found.
    expect(rawTx).not.toBe('')
  })

  it('can’t answer with another payment, or with some other QR code', async () => {
    const { unsignedTx } = await createAccount('BIP84')
    let earlier = ''
    // Keeps the signed answer, so that a second device can give it again for another payment.
    const first = await createDevice('BIP84', (psbt) => (earlier = sign(psbt)))
    await first.vault.signTransaction({ unsignedTx: first.unsignedTx, password: '' })
    const transfersInfo = [{ from: '', to: friend, amount: '0.0002' }]
    const { vault } = await createDevice('BIP84', () => earlier)
    const other = await vault.buildUnsignedTx({ transfersInfo })
    // Both payments go to the same friend, but 0.0002 was asked for and the old answer pays 0.001.
    await expect(vault.signTransaction({ unsignedTx: other, password: '' })).rejects.toThrow('don’t match')
    // With another byte at its end, the signature leaves out who is paid.
    const open = await createDevice('BIP84', (psbt) => sign(psbt).replace('012206', '022206'))
    // The payment itself is the wanted one here, so comparing the two PSBTs finds nothing, and it
    // falls to the check of the signatures to refuse it.
    await expect(open.vault.signTransaction({ unsignedTx, password: '' })).rejects.toThrow('isn’t that of')
    // A single byte is no PSBT. The failure to parse it has to surface as the error for a wrong QR
    // code, not as the library's own.
    const confused = await createDevice('BIP84', () => 'ff')
    const signing = confused.vault.signTransaction({ unsignedTx, password: '' })
    await expect(signing).rejects.toThrow(KelvraErrorAirGapInvalidQrCode)
  })
})
