/*
 * Runs a small Polkadot or Asset Hub node over accounts, a pool and a list of blocks. A signed
 * transaction enters through accept, which checks nonce and signature and puts it into the pool;
 * mine then applies the pool, writes the events and stores a snapshot of all accounts with the
 * block. Wallets ask through callNode, whose storage answers are encoded by the app's own runtime
 * reader, while polkadot-js decodes what they send. Unless control.isBlockAwaited is set, a block
 * follows each accepted transaction at once.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { blake2b } from '@noble/hashes/blake2.js'
import { Metadata, TypeRegistry } from '@polkadot/types'
import assetHubMetadata from '@polkadot/types-support/metadata/v15/asset-hub-polkadot-hex'
import polkadotMetadata from '@polkadot/types-support/metadata/v14/polkadot-hex'
import { readAddress, writeAddress } from '@chains/dot/addresses/dotAddress'
import { readRuntime } from '@chains/dot/runtime/readRuntime'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from './createScriptedChain'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers
const hash = (bytes: Uint8Array) => `0x${bytesToHex(blake2b(bytes, { dkLen: 32 }))}`

const { dot, assethubPolkadot } = presetNetworksMap
/**
 * The Asset Hub metadata is cut so that it starts at the first 6d657461, without what stands
 * before it.
 */
const kinds = {
  polkadot: {
    network: dot,
    metadata: polkadotMetadata,
    genesisHash: '0x91b171bb158e2d3848fa23a9f1c25182fb8e20313b2c1eb49219da7a70ce90c3',
  },
  assetHub: {
    network: assethubPolkadot,
    metadata: `0x${assetHubMetadata.slice(assetHubMetadata.indexOf('6d657461'))}` as const,
    genesisHash: '0x68d56f15f85d3136970ec16946040bc1752654e906147f7e43e9d539d7c3de2f',
  },
}

/** An asset of the Asset Hub that calls itself as the coin does. */
export const otherDot = { address: '1985', symbol: 'DOT', decimals: 6 }

/**
 * The nonce is the one expected next. Locked coins are still part of coins, and assets count units
 * of otherDot.
 */
type Account = {
  nonce: number
  coins: bigint
  assets: bigint
  /** Staked. */
  locked?: bigint
  /** What needs the account, such as a token: it can't be given up then. */
  consumers?: number
}
/**
 * The accounts are a copy from right after the block, so that questions about an older block get
 * its own state.
 */
type Block = { hash: string; txs: string[]; events: unknown[]; accounts: Map<string, Account> }

const transactionVersion = 26
/**
 * Charged for every transaction whatever its size: 0.0156 DOT at 10 decimals.
 */
const fee = 156_000_000n

/** A node's rules for payments, by polkadot-js. Accounts that the wallet server is asked about have 100 coins at first. */
export function createPolkadotChain(kind: keyof typeof kinds = 'polkadot') {
  const { network, metadata, genesisHash } = kinds[kind]
  // Two readers of the same metadata: the registry decodes transactions and builds the signed
  // payload, and the runtime below writes storage keys and values.
  const registry = new TypeRegistry()
  registry.setMetadata(new Metadata(registry, metadata))
  const runtime = readRuntime(metadata)

  const control = {
    isBlockAwaited: false,
    specVersion: 1_002_005,
    /** Older nodes price calls only. */
    isPricingCallsOnly: false,
    /** Otherwise only accounts with coins can have the asset. */
    isAssetSufficient: true,
  }
  // Keyed by public key in hex, not by address, so one key is one account under any prefix.
  // Storage keys end in the same 64 digits.
  const accounts = new Map<string, Account>()
  // The block at position i has the number firstNumber + i.
  const firstNumber = 23_456_789
  const blocks: Block[] = []
  const pool: string[] = []
  /** What transactions say, in the order in which they came. */
  const payments: Record<string, unknown>[] = []
  const asked: string[] = []

  const keyOf = (address: string) => readAddress(address)?.publicKey ?? ''
  // The first call for a key decides what it starts with. With coins it also gets 5 of the asset,
  // and with 0 it gets neither; later calls return the account as it is and ignore the amount.
  const find = (key: string, coins = 0n): Account => {
    const account = accounts.get(key) ?? { nonce: 0, coins, assets: coins && 5_000_000n }
    accounts.set(key, account)
    return account
  }
  const read = (tx: string) => registry.createType('Extrinsic', tx)

  // Returns false if the units aren't there. Nonce, fee and tip are booked before that check, so a
  // failed transaction costs its fee and uses up its number, but isn't listed in payments.
  const apply = (tx: string): boolean => {
    const { signer, method, nonce, tip } = read(tx)
    const sender = find(keyOf(signer.toString()))
    sender.nonce = nonce.toNumber() + 1
    sender.coins -= fee + tip.toBigInt()
    const args = method.args.map(String)
    // In the transfer calls of both coins and assets, the amount comes last and the receiver just
    // before it.
    const units = BigInt(args.at(-1) ?? 0)
    const what = method.section === 'assets' ? 'assets' : 'coins'
    if (sender[what] < units) return false
    sender[what] -= units
    find(keyOf(args.at(-2) ?? ''))[what] += units
    // Without coins or assets, the account is gone, and with it the number of its last transaction.
    const hasAssets = kind === 'assetHub' && sender.assets > 0n
    // A payment that empties the account makes its next one start from 0 again. On the Asset Hub,
    // a rest of the asset prevents this.
    if (sender.coins === 0n && !hasAssets) sender.nonce = 0
    payments.push({
      call: `${method.section}.${method.method}`,
      args,
      nonce: nonce.toNumber(),
      tip: tip.toNumber(),
    })
    return true
  }
  const event = (index: number, type: string, value: unknown) => ({
    phase: { type: 'ApplyExtrinsic', value: index },
    event: { type, value },
    topics: [],
  })
  const dispatch_info = {
    weight: { ref_time: 1n, proof_size: 1n },
    class: { type: 'Normal' },
    pays_fee: { type: 'Yes' },
  }

  // The first block takes the whole pool, and further ones are empty, which moves the chain on.
  const mine = (count = 1) => {
    for (let left = count; left > 0; left -= 1) {
      // Checked for the whole pool before anything is applied. A transaction whose nonce isn't the
      // sender's next is dropped, not kept for a later block.
      const isReady = (tx: string) => {
        const { signer, nonce } = read(tx)
        return nonce.toNumber() === find(keyOf(signer.toString())).nonce
      }
      const txs = pool.splice(0).filter(isReady)
      const events = txs.flatMap((tx, index) => {
        const { signer, tip } = read(tx)
        const who = signer.toString()
        const outcome = apply(tx)
          ? { type: 'ExtrinsicSuccess', value: { dispatch_info } }
          : { type: 'ExtrinsicFailed', value: { dispatch_info, dispatch_error: { type: 'Other' } } }
        // Written for failed transactions as well, since they have paid, too.
        const paid = {
          type: 'TransactionFeePaid',
          value: { who, actual_fee: fee + tip.toBigInt(), tip: tip.toBigInt() },
        }
        return [event(index, 'TransactionPayment', paid), event(index, 'System', outcome)]
      })
      // Made from the block's position in two bytes: 300 gives 44 and 1. Hashes are therefore the
      // same on every run.
      const blockHash = hash(Uint8Array.of(blocks.length & 255, blocks.length >> 8))
      blocks.push({ hash: blockHash, txs, events, accounts: structuredClone(accounts) })
    }
  }
  // Without a first block, there would be no head to ask for or to sign against.
  mine()
  const headNumber = () => firstNumber + blocks.length - 1

  // The checks run from the pool to the signature, and the transaction joins the pool only after
  // the last of them. Its id is the hash of the full signed bytes.
  const accept = (tx: string): string => {
    const extrinsic = read(tx)
    const { signer, nonce, era, tip, method } = extrinsic
    const key = keyOf(signer.toString())
    const txid = hash(hexToBytes(tx))
    if (pool.includes(tx)) throw new Error('Transaction is already imported')
    // Only numbers already used are refused here; one that is too high enters the pool.
    if (nonce.toNumber() < find(key).nonce) throw new Error('Invalid Transaction: Transaction is outdated')
    // A waiting transaction can't be replaced by another with the same number, whatever its tip.
    const isRival = (other: string) =>
      read(other).signer.eq(signer) && read(other).nonce.toNumber() === nonce.toNumber()
    if (pool.some(isRival)) throw new Error('Priority is too low: (1 vs 1)')
    // A transaction that expires is signed with the hash of the block where its period began. At
    // head 23,456,789, a period of 64 with phase 20 began at 23,456,788. That is before the first
    // block held here, so the genesis hash is taken.
    const birth = era.asMortalEra.birth(headNumber())
    // Has to repeat what the wallet signed. Versions and hashes aren't sent along, so a wallet
    // that used other ones fails the signature check.
    const payload = registry.createType(
      'ExtrinsicPayload',
      {
        method: method.toHex(),
        era: era.toHex(),
        nonce,
        tip,
        genesisHash,
        specVersion: control.specVersion,
        transactionVersion,
        blockHash: blocks[birth - firstNumber]?.hash ?? genesisHash,
      },
      { version: 4 },
    )
    // Leaves out the length in front of the call, which isn't part of what is signed.
    const signed = payload.toU8a({ method: true })
    // Longer payloads are signed by their hash, as Substrate does.
    const message = signed.length > 256 ? blake2b(signed, { dkLen: 32 }) : signed
    // The signature's 64 bytes come after one that names its kind.
    if (!ed25519.verify(extrinsic.signature.toU8a().slice(-64), message, hexToBytes(key))) {
      throw new Error('Invalid Transaction: Transaction has a bad signature')
    }
    pool.push(tx)
    if (!control.isBlockAwaited) mine()
    return txid
  }

  const readStorage = (storageKey: string, blockHash?: string): string | null => {
    // Without a hash, or with an unknown one, the latest block answers.
    const block = blocks.find((candidate) => candidate.hash === blockHash) ?? blocks.at(-1)
    const write = (entry: string, value: unknown) =>
      `0x${bytesToHex(runtime.getStorage('System', entry).codec.enc(value))}`
    if (storageKey === runtime.getStorage('System', 'Events').writeKey())
      return write('Events', block?.events)
    // With a block's hash, its snapshot is read, otherwise the accounts as they are now. The key
    // ends with the public key itself, so it can be looked up without undoing a hash.
    const account = (blockHash ? block?.accounts : accounts)?.get(storageKey.slice(-64))
    // A node has no entry for an account that doesn't exist, so the answer is null and not a
    // record of zeros.
    if (!account) return null
    const { nonce, coins: free, locked: frozen = 0n, consumers = 0 } = account
    const data = { free, reserved: 0n, frozen, flags: 0n }
    return write('Account', { nonce, consumers, providers: 1, sufficients: 0, data })
  }

  const assetIds = [7, Number(otherDot.address)]
  /** Somebody has issued number 7, too, and nobody holds it. */
  const readAssetStorage = (storageKey: string): string | null => {
    const write = (entry: string, value: unknown) =>
      `0x${bytesToHex(runtime.getStorage('Assets', entry).codec.enc(value))}`
    const { symbol, decimals, address: id } = otherDot
    if (storageKey === runtime.getStorage('Assets', 'Metadata').writeKey(Number(id))) {
      // The first letter takes two bytes, so the name has 15 letters but 16 bytes.
      const [name, shortName] = [utf8ToBytes('Ünlike Polkadot'), utf8ToBytes(symbol)]
      return write('Metadata', { deposit: 0n, name, symbol: shortName, decimals, is_frozen: false })
    }
    // At 6 decimals, the supply is 5 and the least balance 0.01.
    if (storageKey === runtime.getStorage('Assets', 'Asset').writeKey(Number(id))) {
      const issuer = writeAddress({ publicKey: '11'.repeat(32), prefix: 0 })
      return write('Asset', {
        owner: issuer,
        issuer,
        admin: issuer,
        freezer: issuer,
        supply: 5_000_000n,
        deposit: 0n,
        min_balance: 10_000n,
        is_sufficient: control.isAssetSufficient,
        accounts: 1,
        sufficients: 0,
        approvals: 0,
        status: { type: 'Live' },
      })
    }
    if (!storageKey.startsWith(runtime.getStorage('Assets', 'Account').writeKey())) return null
    const [ofId] = runtime.getStorage('Assets', 'Account').readKey(storageKey)
    const balance = accounts.get(storageKey.slice(-64))?.assets
    // Accounts hold a single asset, so any other id has no entry, and neither has a balance of 0.
    if (ofId !== Number(id) || !balance) return null
    const reason = { type: 'Consumer' }
    return write('Account', { balance, status: { type: 'Liquid' }, reason, extra: undefined })
  }

  const callNode = ({ method, params }: { method: string; params: unknown }): unknown => {
    asked.push(method)
    const [first, second] = Array.isArray(params) ? params : []
    switch (method) {
      case 'state_getRuntimeVersion':
        return { specName: network.chainId, specVersion: control.specVersion, transactionVersion }
      case 'state_getMetadata':
        return metadata
      case 'chain_getFinalizedHead':
        return blocks.at(-1)?.hash
      case 'chain_getHeader': {
        const index = first ? blocks.findIndex((block) => block.hash === first) : blocks.length - 1
        return { number: `0x${(firstNumber + index).toString(16)}` }
      }
      case 'chain_getBlockHash':
        // Number 0 is the genesis block, which isn't in the list. Numbers outside the list give
        // null.
        return first === 0 ? genesisHash : (blocks[Number(first) - firstNumber]?.hash ?? null)
      case 'chain_getBlock':
        return { block: { extrinsics: blocks.find((block) => block.hash === first)?.txs } }
      case 'state_getStorage':
        return readStorage(String(first), second && String(second))
      case 'system_accountNextIndex': {
        const key = keyOf(String(first))
        const isOwn = (tx: string) => keyOf(read(tx).signer.toString()) === key
        // Waiting transactions count, too: with a nonce of 4 and two in the pool, the next is 6.
        return find(key).nonce + pool.filter(isOwn).length
      }
      case 'state_getKeysPaged':
        return assetIds.map((id) => runtime.getStorage('Assets', 'Asset').writeKey(id))
      case 'state_queryStorageAt':
        return [{ changes: [first].flat().map((key) => [key, readAssetStorage(String(key))]) }]
      case 'state_call': {
        // Writes 16 bytes with the lowest first: 156,000,000 is 94c5f00 in hex and becomes
        // 005f4c09, followed by zeros.
        const write = (units: bigint) =>
          units.toString(16).padStart(32, '0').match(/../g)?.toReversed().join('') ?? ''
        // The three bytes in front are the weight's two parts and the class, all 0; the fee comes
        // after them.
        if (!control.isPricingCallsOnly) return `0x${'00'.repeat(3)}${write(fee)}`
        if (first === 'TransactionPaymentApi_query_info') throw new Error(`${first} is not found`)
        // Decoded only so that bytes that are no call throw. The last 8 digits are the length and
        // have to go first.
        const bytes = String(second)
        // In front of its length.
        registry.createType('Call', bytes.slice(0, -8))
        // The older answer has the fee in three parts, here fee − 3, 1 and 2, which add up to the
        // same fee.
        return `0x01${write(fee - 3n)}${write(1n)}${write(2n)}`
      }
      case 'author_submitExtrinsic':
        return accept(String(first))
      default:
        throw new Error(`Method not found: ${method}`)
    }
  }

  const scripted = createScriptedChain({
    networkId: network.id,
    // Addresses of other networks can be read as well, but only prefix 0 belongs to Polkadot.
    readAddress: (text) => (readAddress(text)?.prefix === 0 ? text : undefined),
    coinAddress: 'DOT',
    tokens: kind === 'assetHub' ? [otherDot] : [],
    readBalance: ({ address, contract }) => {
      // A first question gives the account 100 DOT. Locked coins aren't taken off.
      const { coins, assets } = find(keyOf(address), 1_000_000_000_000n)
      return contract === otherDot.address
        ? writeAmount({ units: assets, decimals: otherDot.decimals })
        : writeAmount({ units: coins, decimals: network.decimals })
    },
    describeAccount: (address) => ({ nonce: find(keyOf(address)).nonce }),
    estimateFee: (encodedTx) => {
      // A transaction is optional, but one that is given must already be signed. It comes in
      // base64, while the registry reads hex.
      if (encodedTx && !read(`0x${Buffer.from(String(encodedTx), 'base64').toString('hex')}`).isSigned) {
        throw new Error('This is no signed transaction')
      }
      const limit = fee.toString()
      // The price is one smallest unit, so the limit is the fee itself.
      const gasPrice = writeAmount({ units: 1n, decimals: network.decimals })
      return {
        baseFee: '0',
        gas: [{ gasPrice, gasLimit: limit, gasLimitForDisplay: limit }],
      }
    },
    callNode,
    accept,
  })
  const readCoins = (address: string) =>
    writeAmount({ units: find(keyOf(address)).coins, decimals: network.decimals })
  // Sets the amount only for an account that isn't known yet. It returns the account itself, so
  // that fields such as locked can be changed on it.
  const give = (address: string, amount: string) =>
    find(keyOf(address), parseAmount({ amount, decimals: network.decimals }))
  return { ...scripted, polkadot: control, give, payments, asked, callNode, mine, readCoins, genesisHash }
}
