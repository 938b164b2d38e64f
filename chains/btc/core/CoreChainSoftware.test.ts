/*
 * Tests how accounts are derived and transactions signed, by judges other than the signing code
 * itself. Addresses are compared with fixed ones, transactions go to a running node, and those of
 * Bitcoin Cash run on a virtual machine. The helpers build on each other: `deriveAccount` makes an
 * owner, `listAddresses` gives two of its addresses, the node pays them, `spend` drafts a
 * transaction from the coins and `sign` signs it. The tests with transactions share one node, so
 * it has to be up before the first of them.
 */
import { createVirtualMachineBCH, decodeTransactionBCH } from '@bitauth/libauth'
import { base64, hex } from '@scure/base'
import { Transaction } from '@scure/btc-signer'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { encryptImportedCredential } from '@secret/index'
import { revealableSeedFromMnemonic } from '@secret/phrasesAndKeys'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { CoreApiCredentials } from '../../base/core/types'
import { getCoreChainApiScopeByImpl, vaultSettingsByImpl } from '../../registry'
import { addressToScriptPk, scriptPkToAddress, validateBtcAddress } from '../sdk/addresses'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { estimateTxSize } from '../sdk/estimateTxSize'
import { convertBtcXprvtToHex } from '../sdk/extendedKeys'
import { getAddressFromXpub } from '../sdk/getAddressFromXpub'
import { decodedPsbt, formatPsbtHex, getInputsToSignFromPsbt, parsePsbt } from '../sdk/psbt'
import { startTestNode } from '../testing/startTestNode'
import type { TestCoin } from '../testing/startTestNode'

const password = 'correct horse'
/**
 * A phrase known from public test vectors, so that the addresses below can be compared with other
 * wallets.
 */
const mnemonic =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about'
/**
 * Kept as it is returned and awaited where it is used, so the phrase is encrypted once for the
 * whole file.
 */
const hdCredential = revealableSeedFromMnemonic(mnemonic, password)
const { P2PKH, P2SH_P2WPKH, P2WPKH, P2TR } = EAddressEncodings

const networkInfoOf = (impl: string) =>
  ({
    networkChainCode: impl,
    chainId: '0',
    networkId: `${impl}--0`,
    networkImpl: impl,
    isTestnet: impl === 'tbtc',
    addressPrefix: '',
    curve: 'secp256k1',
  }) as const

/** The first account of one kind, derived as the wallet does. */
async function deriveAccount(impl: string, addressEncoding: EAddressEncodings) {
  // The path template comes from the wallet's own settings, so a wrong template there shows up as
  // a wrong address here. Without a matching entry it stays empty.
  const infos = Object.values(vaultSettingsByImpl.get(impl)?.accountDeriveInfo ?? {})
  const { template = '', coinType = '' } =
    infos.find((info) => info.addressEncoding === addressEncoding) ?? {}
  const { hd: api } = getCoreChainApiScopeByImpl({ impl })
  const hd = await hdCredential
  const { addresses } = await api.getAddressesFromHd({
    networkInfo: networkInfoOf(impl),
    template,
    hdCredential: hd,
    password,
    indexes: [0],
    addressEncoding,
  })
  // `publicKey` is taken out because the account calls it `pub`. One index was asked for, so the
  // first address is the only one of interest.
  const [{ path = '', publicKey, ...derived } = { address: '', publicKey: '' }] = addresses
  const account = { ...derived, path, pub: publicKey, impl, coinType, addresses: derived.addresses ?? {} }
  return { account, credentials: { hd } }
}

describe('accounts', () => {
  it.each([
    ['btc', P2PKH, '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA'],
    ['btc', P2SH_P2WPKH, '37VucYSaXLCAsxYyAPfbSi9eh4iEcbShgf'],
    ['btc', P2WPKH, 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu'],
    ['btc', P2TR, 'bc1p5cyxnuxmeuwuvkwfem96lqzszd02n6xdcjrs20cac6yqjjwudpxqkedrcr'],
    ['tbtc', P2PKH, 'mkpZhYtJu2r87Js3pDiWJDmPte2NRZ8bJV'],
    ['tbtc', P2SH_P2WPKH, '2Mww8dCYPUpKHofjgcXcBCEGmniw9CoaiD2'],
    ['tbtc', P2WPKH, 'tb1q6rz28mcfaxtmd6v789l9rrlrusdprr9pqcpvkl'],
    ['tbtc', P2TR, 'tb1p8wpt9v4frpf3tkn0srd97pksgsxc5hs52lafxwru9kgeephvs7rqlqt9zj'],
    ['ltc', P2WPKH, 'ltc1qjmxnz78nmc8nq77wuxh25n2es7rzm5c2rkk4wh'],
    ['ltc', P2SH_P2WPKH, 'M7wtsL7wSHDBJVMWWhtQfTMSYYkyooAAXM'],
    ['ltc', P2PKH, 'LUWPbpM43E2p7ZSh8cyTBEkvpHmr3cB8Ez'],
    ['doge', P2PKH, 'DBus3bamQjgJULBJtYXpEzDWQRwF5iwxgC'],
    ['bch', P2PKH, 'bitcoincash:qqyx49mu0kkn9ftfj6hje6g2wfer34yfnq5tahq3q6'],
    ['neurai', P2PKH, 'NUfSHPZUuXjcyj3TBYHbpAY1rcWE8KJC25'],
  ])('%s %s: %s, also from the exported key', async (impl, addressEncoding, address) => {
    const { account, credentials } = await deriveAccount(impl, addressEncoding)
    // The rest of the test compares the code with itself; this fixed value is what ties it to the
    // outside.
    expect(account.address).toBe(address)

    const { hd, imported } = getCoreChainApiScopeByImpl({ impl })
    const { xprvt: keyType } = ECoreApiExportedSecretKeyType
    const networkInfo = networkInfoOf(impl)
    const params = { networkInfo, password, account, addressEncoding, keyType }
    const xprvt = await hd.getExportedSecretKey({ ...params, credentials })
    const privateKey = convertBtcXprvtToHex({ xprvt })
    // From here the same account is built a second time, from nothing but the exported key, and
    // has to agree in address, public key and extended key.
    const { publicKey: pub, ...again } = await imported.getAddressFromPrivate({
      networkInfo,
      privateKeyRaw: privateKey,
      addressEncoding,
    })
    const { address: sameAddress, xpub, addresses } = account
    expect({ ...again, pub }).toMatchObject({ address: sameAddress, pub: account.pub, xpub, addresses })

    const credential = await encryptImportedCredential({ credential: { privateKey }, password })
    // Exporting closes the circle: the imported key has to give the very text that it was made
    // from.
    const exported = await imported.getExportedSecretKey({
      ...params,
      networkInfo: { chainId: '0' },
      credentials: { imported: credential },
    })
    expect(exported).toBe(xprvt)
  })
})

type Owner = {
  account: Awaited<ReturnType<typeof deriveAccount>>['account']
  credentials: CoreApiCredentials
}

/** Two of the account's addresses, one of them for change, and where they stand. */
function listAddresses({ account }: Pick<Owner, 'account'>) {
  // `0/0` is the first receiving address and `1/3` one for change, so a signer that used the first
  // key for both would fail.
  const relativePaths = ['0/0', '1/3']
  const network = getBtcForkNetwork(account.impl)
  const { xpub = '', address } = account
  // The kind is read from the account's address, so callers needn't pass it and can't pass a wrong
  // one.
  const { encoding: addressEncoding } = validateBtcAddress({ network, address })
  const { addresses } = getAddressFromXpub({ network, xpub, relativePaths, addressEncoding })
  return relativePaths.map((relPath) => ({
    relPath,
    address: addresses[relPath] ?? '',
    fullPath: `${account.path}/${relPath}`,
  }))
}

/**
 * `coins` supplies the earlier transactions apart from what the inputs of `encodedTx` claim. Tests
 * make the two disagree to see the signer refuse.
 */
function sign({ account, credentials }: Owner, encodedTx: BtcEncodedTx, coins: readonly TestCoin[]) {
  const entries = listAddresses({ account })
  return getCoreChainApiScopeByImpl({ impl: account.impl }).hd.signTransaction({
    networkInfo: networkInfoOf(account.impl),
    password,
    account,
    credentials,
    unsignedTx: { encodedTx },
    btcExtraInfo: {
      pathToAddresses: Object.fromEntries(entries.map((entry) => [entry.fullPath, entry])),
      addressToPath: Object.fromEntries(entries.map((entry) => [entry.address, entry])),
      nonWitnessPrevTxs: Object.fromEntries(coins.map(({ txid, rawTx }) => [txid, rawTx])),
    },
  })
}

/** Spends the coins, one on each address, for a payment, a text and change. */
function spend(addresses: { address: string }[], coins: readonly TestCoin[]): BtcEncodedTx {
  const [{ address } = { address: '' }] = addresses
  // The outputs add up to 100000 + 0 + (total - 110000), which leaves total - 10000 and thus the
  // fee of 10000 that is stated below. The total has to be above 110000.
  const total = coins.reduce((sum, { value }) => sum + Number(value), 0)
  return {
    inputs: coins.map(({ txid, vout, value }, at) => ({
      txid,
      vout,
      value,
      address: addresses[at]?.address ?? '',
      path: '',
    })),
    outputs: [
      { address, value: '100000' },
      { address: '', value: '0', payload: { opReturn: 'Grüezi' } },
      { address, value: String(total - 110_000), payload: { isChange: true } },
    ],
    fee: '10000',
    inputsForCoinSelect: [],
    outputsForCoinSelect: [],
  }
}

/** As transactions write it: 8 bytes, the smallest first. */
function writeAmount(value = '0'): string {
  // 500000 is 0x07a120 and becomes `20a1070000000000`.
  const bytes = Buffer.alloc(8)
  bytes.writeBigUInt64LE(BigInt(value))
  return bytes.toString('hex')
}

describe('transactions', () => {
  let node: Awaited<ReturnType<typeof startTestNode>>
  beforeAll(async () => {
    node = await startTestNode()
  })
  afterAll(() => node.stop())
  const pay = (impl: string, addresses: { address: string }[]) => {
    const network = getBtcForkNetwork(impl)
    // The coins come back in the order of the scripts, on which `spend` relies when it pairs them
    // with addresses by position.
    return node.payScripts(addresses.map(({ address }) => addressToScriptPk({ address, network })))
  }

  it('are taken by a node, and as large as estimated', async () => {
    const kinds = [
      ['btc', P2TR],
      ['btc', P2WPKH],
      ['btc', P2SH_P2WPKH],
      ['tbtc', P2TR],
      ['ltc', P2WPKH],
      ['ltc', P2SH_P2WPKH],
      ['ltc', P2PKH],
      ['doge', P2PKH],
      ['neurai', P2PKH],
    ] as const
    const accounts = await Promise.all(kinds.map(([impl, encoding]) => deriveAccount(impl, encoding)))
    const addresses = accounts.map(listAddresses)
    // The scripts of all accounts are laid in one row, two for each, so that a single call pays
    // them.
    const scripts = accounts.flatMap(({ account: { impl } }, at) => {
      const network = getBtcForkNetwork(impl)
      return (addresses[at] ?? []).map(({ address }) => addressToScriptPk({ address, network }))
    })
    const coins = await node.payScripts(scripts)

    for (const [at, account] of accounts.entries()) {
      // Account 0 owns coins 0 and 1, account 1 owns coins 2 and 3, and so on. This holds only
      // while `listAddresses` gives exactly two.
      const own = coins.slice(2 * at, 2 * at + 2)
      const encodedTx = spend(addresses[at] ?? [], own)
      const { txid, rawTx } = await sign(account, encodedTx, own)
      // A transaction holds scripts and no addresses, so one node can judge those of several
      // chains. It answers with the id it computed, which has to be the signer's.
      expect(await node.call('sendrawtransaction', rawTx), kinds[at]?.join()).toBe(txid)

      const { vsize } = await node.call<{ vsize: number }>('getmempoolentry', txid)
      const estimate = estimateTxSize({
        network: getBtcForkNetwork(account.account.impl),
        inputs: encodedTx.inputs,
        outputs: encodedTx.outputs.map(({ address, payload }) => ({ address, script: payload?.opReturn })),
      })
      // An estimate that is too small would lead to a lower fee rate than was chosen, so it may
      // exceed the real size by up to 5 but never fall below it.
      expect(estimate - vsize, kinds[at]?.join()).toBeGreaterThanOrEqual(0)
      expect(estimate - vsize, kinds[at]?.join()).toBeLessThan(6)
    }
  })

  it('are the same from the imported key', async () => {
    const owner = await deriveAccount('ltc', P2WPKH)
    const addresses = listAddresses(owner)
    const coins = await pay('ltc', addresses)
    const encodedTx = spend(addresses, coins)
    const xprvt = await getCoreChainApiScopeByImpl({ impl: 'ltc' }).hd.getExportedSecretKey({
      ...owner,
      networkInfo: networkInfoOf('ltc'),
      password,
      keyType: ECoreApiExportedSecretKeyType.xprvt,
      addressEncoding: P2WPKH,
    })
    const credential = { privateKey: convertBtcXprvtToHex({ xprvt }) }
    const imported = await encryptImportedCredential({ credential, password })
    // An imported account has no path, so the full paths in the tables shrink to `/0/0` and
    // `/1/3`, and the signer has to manage with those.
    const importer = { account: { ...owner.account, path: '' }, credentials: { imported } }
    // The results can be equal only because signing draws no fresh randomness for these inputs.
    expect(await sign(importer, encodedTx, coins)).toEqual(await sign(owner, encodedTx, coins))
  })

  // Of segwit coins, those of two tries could be joined.
  it.each([P2PKH, P2WPKH])('are refused where their fee, a coin or a key is another: %s', async (kind) => {
    const owner = await deriveAccount('ltc', kind)
    const addresses = listAddresses(owner)
    const coins = await pay('ltc', addresses)
    const encodedTx = spend(addresses, coins)
    // The unchanged transaction is signed first; each refusal below is then due to the one thing
    // that was altered.
    await expect(sign(owner, encodedTx, coins)).resolves.toBeTruthy()

    // The outputs still leave 10000, so a stated fee of 9999 contradicts them.
    await expect(sign(owner, { ...encodedTx, fee: '9999' }, coins)).rejects.toThrow('The fee would be 10000')
    // Without the earlier transactions nothing proves what the coins are worth.
    await expect(sign(owner, encodedTx, [])).rejects.toThrow('is missing')

    // The server says that a coin is worth less. The rest would go to a miner.
    const cheap = coins.map((coin) => ({ ...coin, value: '500000' }))
    // Only the claimed value is changed here; the earlier transaction still tells the true one.
    await expect(sign(owner, spend(addresses, cheap), coins)).rejects.toThrow("isn't worth 500000")
    // Now the earlier transaction is altered to match the claim. That changes its hash, so it no
    // longer belongs to the id that the input names.
    const forged = cheap.map(({ rawTx, ...coin }, at) => {
      const [from, to] = [coins[at]?.value, coin.value].map(writeAmount)
      return { ...coin, rawTx: rawTx.replace(from ?? '', to ?? '') }
    })
    await expect(sign(owner, spend(addresses, forged), forged)).rejects.toThrow('is another one')

    const [stranger = ''] = listAddresses(await deriveAccount('ltc', P2SH_P2WPKH)).map(
      ({ address }) => address,
    )
    // The address comes from the same seed but has another script than the coins, so the claim and
    // the earlier output disagree.
    const foreign = {
      ...encodedTx,
      inputs: encodedTx.inputs.map((input) => ({ ...input, address: stranger })),
    }
    await expect(sign(owner, foreign, coins)).rejects.toThrow('belongs to another address')
  })

  it('of several owners are signed by each, and say what they are worth', async () => {
    const psbtNetwork = getBtcForkNetwork('btc')
    const owners = await Promise.all([P2TR, P2SH_P2WPKH].map((encoding) => deriveAccount('btc', encoding)))
    // Each owner gets one coin, so input 0 belongs to the first and input 1 to the second.
    const scripts = owners.map(({ account: { address } }) =>
      addressToScriptPk({ address, network: psbtNetwork }),
    )
    const coins = await node.payScripts(scripts)
    const total = coins.reduce((sum, { value }) => sum + BigInt(value), 0n)
    const draft = new Transaction()
    for (const [at, { txid, vout: index, value }] of coins.entries()) {
      const [script = new Uint8Array()] = scripts.slice(at)
      // Script and amount travel within the PSBT, which is what lets the addresses and the fee be
      // read from it without asking a node.
      draft.addInput({ txid, index, witnessUtxo: { script, amount: BigInt(value) } })
    }
    // Both coins go into a single output of total - 1000, so 1000 is the fee expected below.
    draft.addOutput({ script: scripts[0], amount: total - 1000n })

    let psbtHex = formatPsbtHex(base64.encode(draft.toPSBT()))
    const { inputInfos, outputInfos, fee } = decodedPsbt({ psbt: parsePsbt(psbtHex), psbtNetwork })
    const ownAddresses = owners.map(({ account }) => account.address)
    expect(inputInfos.map(({ txid, address }) => [txid, address])).toEqual(
      coins.map(({ txid }, at) => [txid, ownAddresses[at]]),
    )
    expect(outputInfos).toEqual([{ address: ownAddresses[0], value: total - 1000n }])
    expect(fee).toBe(1000)

    let rawTx = ''
    // The order counts: the first owner only signs, and the PSBT with that signature is what the
    // second one gets. `rawTx` is overwritten in each round, so the last one remains, when both
    // inputs are signed.
    for (const [at, { account, credentials }] of owners.entries()) {
      const psbt = parsePsbt(psbtHex)
      const inputsToSign = getInputsToSignFromPsbt({ psbt, psbtNetwork, account })
      // Each owner must be offered just the input of its own address, never the other's.
      expect(inputsToSign).toMatchObject([{ index: at, address: account.address }])
      const signed = await getCoreChainApiScopeByImpl({ impl: 'btc' }).hd.signTransaction({
        networkInfo: networkInfoOf('btc'),
        password,
        account,
        credentials,
        unsignedTx: { encodedTx: { psbtHex: hex.encode(psbt.toPSBT()), inputsToSign } },
        signOnly: at === 0,
      })
      ;({ psbtHex = '', rawTx } = signed)
    }
    await expect(node.call('sendrawtransaction', rawTx)).resolves.toBeTruthy()
  })

  // Bitcoin Cash puts a fork id into its signatures, so they are judged by its own rules rather
  // than by the node above.
  it('of Bitcoin Cash run on its virtual machine', async () => {
    const owner = await deriveAccount('bch', P2PKH)
    const addresses = listAddresses(owner)
    const coins = await pay('bch', addresses)
    const { rawTx } = await sign(owner, spend(addresses, coins), coins)
    const transaction = decodeTransactionBCH(hex.decode(rawTx))
    // The decoder returns a text instead of throwing when it can't read the bytes.
    if (typeof transaction === 'string') throw new Error(transaction)
    const network = getBtcForkNetwork('bch')
    // The amounts are passed in, so the same transaction can be tried against other values of its
    // coins.
    const verify = (...values: bigint[]) =>
      createVirtualMachineBCH().verify({
        transaction,
        sourceOutputs: addresses.map(({ address }, at) => ({
          lockingBytecode: addressToScriptPk({ address, network }),
          valueSatoshis: values[at] ?? 0n,
        })),
      })
    const [first = 0n, second = 0n] = coins.map(({ value }) => BigInt(value))
    expect(verify(first, second)).toBe(true)
    // The signature covers the amount, so a single unit more on the second coin has to spoil it.
    // Failure comes as something other than `true`, hence the negated check.
    expect(verify(first, second + 1n)).not.toBe(true)
  })

  it('and signed Litecoin texts are confirmed by a node', async () => {
    const { account, credentials } = await deriveAccount('ltc', P2PKH)
    const signature = await getCoreChainApiScopeByImpl({ impl: 'ltc' }).hd.signMessage({
      networkInfo: networkInfoOf('ltc'),
      password,
      account,
      credentials,
      unsignedMsg: { type: EMessageTypesBtc.ECDSA, message: 'Grüezi' },
    })
    // The node's addresses are those of a test network.
    const script = addressToScriptPk({ address: account.address, network: getBtcForkNetwork('ltc') })
    // The script is the same on both chains; only its spelling as an address changes, so the node
    // checks the same key hash.
    const address = scriptPkToAddress(script, getBtcForkNetwork('tbtc'))
    const verify = (text: string) =>
      node.call('verifymessage', address, base64.encode(hex.decode(signature)), text)
    expect(await verify('Grüezi')).toBe(true)
    // The umlaut tests how the text is turned into bytes, and the near twin shows that the node
    // doesn't agree to just anything.
    expect(await verify('Gruezi')).toBe(false)
  })
})
