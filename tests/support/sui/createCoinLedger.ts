/*
 * Keeps the coins of accounts in memory and moves them as signed payments ask. A payment is
 * decoded, checked and run on working copies of the amounts, and the coins themselves change only
 * once its commands have passed. Node questions are answered from the same maps, so they tell what
 * payments have done, or with `lag` what was there before. Accounts get their first coins when
 * they are first looked at, so one without other income must be looked at before it can pay.
 */
import { TransactionBlock } from '@benfen/bfc.js/transactions'
import { bfc2HexAddress } from '@benfen/bfc.js/utils'
import { verifyTransactionBlock } from '@benfen/bfc.js/verify'
import { isPlainObject } from '@shared/helpers/isPlainObject'

/** One coin. Each change gives it a new version. */
type Coin = { id: string; type: string; owner: string; units: bigint; version: number; lastTx: string }
/**
 * What an argument of a command refers to. `units` runs ahead of the coin until the payment is
 * done, and a split-off piece names its source coin, which gives it a type.
 */
type Value = { coin?: Coin; units: bigint }
type Argument = { kind: string; index?: number; resultIndex?: number }

const refuse = (words: string): never => {
  throw new Error(words)
}
const toHex = (address: string): string => bfc2HexAddress(address).toLowerCase()
/** Types are asked for with short and with full addresses. */
const checkIsSameType = (type: string, other: unknown): boolean =>
  type.replace(/^0x0*/, '') === String(other).replace(/^0x0*/, '')
/** The library writes the addresses in names as its chain does. */
const readName = (name = ''): string =>
  name.replace(/^BFC([\da-f]{64})[\da-f]{4}/i, '0x$1').replace(/^0x0*/, '0x')
/**
 * Thirty-two bytes in Base58, where each leading 1 is a zero byte and the last character adds one
 * more. Version 1 ends in 3, and so does version 9, as they repeat after eight.
 */
const digestOf = (version: number): string => '1'.repeat(31) + '23456789'.charAt(version % 8)
const readNumber = (bytes: number[]): bigint => Buffer.from(bytes).readBigUInt64LE()

/**
 * The rules by which the chains of Sui's family carry out payments. What is signed is read by the library of another one
 * of them than the app uses.
 */
export function createCoinLedger({ coinType, tokenType }: { coinType: string; tokenType: string }) {
  const coins = new Map<string, Coin>()
  const known = new Set<string>()
  const payments: { txid: string; from: string; to: string; type: string; units: bigint; budget: bigint }[] =
    []
  const control = {
    epoch: 500,
    /** So often the node still tells the coins as they were before the last payment. */
    lag: 0,
  }
  let older: Coin[] = []
  let count = 0

  // Ids count up from 1, and versions begin at 1 because 0 marks an account's funds.
  const addCoin = (fields: Omit<Coin, 'id' | 'version' | 'lastTx'>, lastTx = ''): Coin => {
    count += 1
    const coin = { ...fields, id: `0x${count.toString(16).padStart(64, '0')}`, version: 1, lastTx }
    coins.set(coin.id, coin)
    return coin
  }

  /** With their first look, accounts find 10 coins and 5 tokens, each in two pieces. */
  const listCoins = (address: string, type: string): Coin[] => {
    const owner = toHex(address)
    // Only the first look pays out, so an account that has spent everything stays empty.
    if (!known.has(owner)) {
      known.add(owner)
      for (const units of [4_000_000_000n, 6_000_000_000n]) addCoin({ owner, type: coinType, units })
      for (const units of [2_000_000n, 3_000_000n]) addCoin({ owner, type: tokenType, units })
    }
    return [...coins.values()].filter((coin) => coin.owner === owner && checkIsSameType(coin.type, type))
  }
  /** What accounts have beside their coins. Payments name it like a coin that has no version. */
  const funds = new Map<string, Coin>()
  const addFunds = (address: string, units: bigint): void => {
    const owner = toHex(address)
    funds.set(owner, { id: '', type: coinType, owner, units, version: 0, lastTx: '' })
  }
  const readFunds = (address: string): bigint => funds.get(toHex(address))?.units ?? 0n
  const readBalance = (address: string, type: string): bigint =>
    listCoins(address, type).reduce(
      (sum, { units }) => sum + units,
      type === coinType ? readFunds(address) : 0n,
    )

  async function accept(tx: string, signature: string): Promise<string> {
    const bytes = Uint8Array.from(Buffer.from(tx, 'base64'))
    const block = TransactionBlock.from(bytes)
    const txid = await block.getDigest()
    // Sent again, a payment isn't carried out twice. This has to come before the other checks,
    // which it would fail now that its coins have new versions.
    if (payments.some((payment) => payment.txid === txid)) return txid
    const { sender = '', expiration, gasConfig, inputs, transactions } = block.blockData
    const from = toHex(sender)
    const key = await verifyTransactionBlock(bytes, signature).catch(() => refuse('Invalid user signature'))
    if (key.toHexAddress() !== from) refuse('Invalid user signature: Signer isn’t the sender')
    // A payment without a last epoch is refused too. With the epoch at 500, one that ends at 500
    // still passes and one that ends at 499 doesn't.
    if (!expiration || !('Epoch' in expiration) || expiration.Epoch < control.epoch)
      refuse('Transaction Expired')

    // Version 0 means the sender's funds, whatever the object id. For others the version must be
    // the present one, so a coin that another payment has changed since is refused.
    const take = ({ objectId, version }: { objectId: string; version: string | number | bigint }): Coin => {
      const coin = Number(version) === 0 ? funds.get(from) : coins.get(toHex(objectId))
      if (coin?.owner === from && coin.version === Number(version)) return coin
      return refuse(`Object ${objectId} version ${version} is not available for consumption`)
    }
    const gas = (gasConfig.payment ?? []).map(take)
    const budget = BigInt(gasConfig.budget ?? 0)
    // At a price of 750 this is 750 × 1000 + 997881 = 1747881.
    const cost = BigInt(gasConfig.price ?? 0) * 1000n + 997_881n
    if (budget < cost) refuse(`GasBudgetTooLow: Gas budget: ${budget} is lower than min: ${cost}`)
    // The whole budget is held back while the commands run, and what is left of it returns below.
    // From 4000000000 with a budget of 2497881, commands can use 3997502119, and at a price of 750
    // the coin ends at 3998252119 if they use nothing.
    const gasValue: Value = { coin: gas[0], units: gas.reduce((sum, { units }) => sum + units, 0n) - budget }
    if (gasValue.units < 0n) refuse('Balance of gas object 1 is lower than the needed amount')

    // Amounts are copied out of the coins, so a payment refused halfway leaves the coins as they
    // were. Pure inputs keep their place in the list, since commands name inputs by index.
    const values = inputs.map(({ value }): Value & { bytes: number[] } => {
      if ('Pure' in value) return { units: 0n, bytes: value.Pure }
      const coin = take(value.Object.ImmOrOwned)
      return { coin, units: coin.units, bytes: [] }
    })
    const results: Value[][] = []
    // Hands out the value itself, not a copy: what one command takes from it is missing for the
    // next.
    const read = ({ kind, index = 0, resultIndex = 0 }: Argument): Value =>
      (kind === 'GasCoin' ? gasValue : kind === 'Input' ? values[index] : results[index]?.[resultIndex]) ??
      refuse('No such argument')
    const readBytes = ({ index = 0 }: Argument): number[] => values[index]?.bytes ?? []
    // The first gas coin carries the sum of them all, so the others go.
    const gone = new Set(gas.slice(1))
    const created: Omit<Coin, 'id' | 'version' | 'lastTx'>[] = []
    for (const step of transactions) {
      // Commands without a result get an empty row too, or the indexes of later ones would be off.
      results.push([])
      if (step.kind === 'SplitCoins') {
        const source = read(step.coin)
        for (const amount of step.amounts) {
          const units = readNumber(readBytes(amount))
          if (source.units < units) refuse('InsufficientCoinBalance in command 0')
          source.units -= units
          results.at(-1)?.push({ coin: source.coin, units })
        }
      } else if (step.kind === 'MergeCoins') {
        const target = read(step.destination)
        for (const source of step.sources.map(read)) {
          target.units += source.units
          if (source.coin) gone.add(source.coin)
        }
      } else if (step.kind === 'MoveCall') {
        const [argument] = step.arguments
        const { coin } = argument ? read(argument) : {}
        // This call only checks the type and moves nothing. Both names are shortened first, as an
        // address may come with or without its leading zeros.
        const [target, type] = [step.target, step.typeArguments[0]].map(readName)
        if (target !== '0x2::coin::value' || type !== readName(coin?.type)) refuse('TypeMismatch')
      } else if (step.kind === 'TransferObjects') {
        const to = `0x${Buffer.from(readBytes(step.address)).toString('hex')}`
        for (const { coin, units } of step.objects.map(read)) {
          created.push({ owner: to, type: coin?.type ?? coinType, units })
          payments.push({ txid, from, to, type: coin?.type ?? coinType, units, budget })
        }
      }
    }

    // Copies, because the loop below writes into these very objects.
    older = [...coins.values()].map((coin) => ({ ...coin }))
    gasValue.units += budget - cost
    for (const { coin, units } of [gasValue, ...values]) {
      // Each coin that was named gets a new version, even with the same amount. Funds stay at 0,
      // or `take` wouldn't find them again.
      if (coin) Object.assign(coin, { units, version: coin.version && coin.version + 1, lastTx: txid })
    }
    for (const { id } of gone) coins.delete(id)
    for (const coin of created) {
      // Who is paid before the first look has just that payment, without the first coins.
      known.add(coin.owner)
      addCoin(coin, txid)
    }
    return txid
  }

  /** A node's answers, with addresses as it writes them. */
  function answer({
    method,
    params,
    write,
  }: {
    method: string
    params: unknown
    write: (id: string) => string
  }) {
    const [first, second] = Array.isArray(params) ? params : []
    const describe = ({ id, type, version, units, lastTx }: Coin) => ({
      coin: {
        coinType: type,
        coinObjectId: write(id),
        version: String(version),
        digest: digestOf(version),
        balance: String(units),
        previousTransaction: lastTx,
      },
      object: {
        data: {
          objectId: write(id),
          version: String(version),
          digest: digestOf(version),
          type: `0x2::coin::Coin<${type}>`,
          previousTransaction: lastTx,
        },
      },
    })
    const findObject = (id: unknown) => {
      const coin = coins.get(toHex(String(id)))
      return coin ? describe(coin).object : { error: { code: 'deleted', object_id: id } }
    }
    // `suix_getCoins` and `bfcx_getCoins` both become `getCoins`.
    switch (method.replace(/^[a-z]+_/, '')) {
      case 'getCoins': {
        const now = listCoins(String(first), String(second))
        const isLagging = control.lag > 0
        // Only questions for coins use up the lag, from whatever account; objects are told as they
        // are now.
        if (isLagging) control.lag -= 1
        const owner = toHex(String(first))
        const told = isLagging
          ? older.filter((coin) => coin.owner === owner && checkIsSameType(coin.type, second))
          : now
        return { data: told.map((coin) => describe(coin).coin), hasNextPage: false, nextCursor: null }
      }
      case 'getObject':
        return findObject(first)
      case 'multiGetObjects':
        return Array.isArray(first) ? first.map(findObject) : refuse('Invalid params')
      case 'getBalance':
        return {
          coinType: second ?? coinType,
          totalBalance: String(readBalance(String(first), coinType)),
          fundsInAddressBalance: String(readFunds(String(first))),
        }
      case 'getLatestSuiSystemState':
        return { epoch: String(control.epoch), referenceGasPrice: '750' }
      case 'getLatestCheckpointSequenceNumber':
        return '777'
      case 'getCheckpoint':
        return { epoch: String(control.epoch), sequenceNumber: '777', digest: digestOf(0) }
      case 'getTransactionBlock':
        return payments.some(({ txid }) => txid === first)
          ? {
              digest: first,
              effects: { status: { status: 'success' } },
              ...(isPlainObject(second) && second.showRawEffects === true && { rawEffects: [1, 2, 3] }),
            }
          : refuse(`Could not find the referenced transaction [TransactionDigest(${first})].`)
      default:
        return refuse(`Method not found: ${method}`)
    }
  }

  return { accept, answer, addFunds, readBalance, payments, control, toHex }
}
