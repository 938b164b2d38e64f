/*
 * Runs the TON sandbox in this process and offers it as a chain that the wallet server can use.
 * Messages from the server and from node calls both go through `send`, which runs them at once and
 * records their transactions, newest first; payment status, the node's transaction list and its
 * block number are read from that record. A treasury named bank pays first coins and jettons past
 * that record. The clock stands still until `skipTime` moves it.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Address, beginCell, Cell, contractAddress, Dictionary, toNano } from '@ton/core'
import type { Transaction, TupleItem } from '@ton/core'
import { Blockchain, EmulationError } from '@ton/sandbox'
import { EOnChainHistoryTxStatus, EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { TokenDetail } from '@shared/types/serverToken'
import type { RunningChain } from '../../../device-host/chains/LocalChain'
import { describeTestNetwork } from '../../../device-host/chains/describeTestNetwork'
import { ServerError } from '../../../device-host/services/ServerError'
import { startServices } from '../../../device-host/services/startServices'
import { minterCode, walletCode } from './jettonCode'

const coin = { symbol: 'TON', decimals: 9 }
const firstCoins = toNano(10)

const readText = (value: unknown): string => (typeof value === 'string' ? value : '')
const toBase64 = (cell: Cell): string => cell.toBoc().toString('base64')

/** TON's own machine behind the wallet server. It executes each message at once. */
export async function startTon() {
  const machine = await Blockchain.create()
  machine.now = Math.floor(Date.now() / 1000)
  const bank = await machine.treasury('bank')
  const transactions: Transaction[] = []
  const known = new Set<string>()

  // The sequence number is the first 32 bits of a wallet's data. An address without a contract yet
  // has neither code nor data and counts as 0.
  const readWallet = async (address: string) => {
    const { balance, accountState } = await machine.getContract(Address.parse(address))
    const { code, data } = accountState?.type === 'active' ? accountState.state : {}
    return { balance, code, data, sequenceNo: data?.beginParse().loadUint(32) ?? 0 }
  }
  const execute = async (message: Cell) => {
    const { transactions: made } = await machine.sendMessage(message)
    transactions.unshift(...made.toReversed())
    return made
  }

  // Its name is that of the coin, as a swindler would have it.
  const content = beginCell().endCell()
  // The minter's address is derived from its code and this data, so any change here moves
  // `jetton`.
  const data = beginCell()
    .storeCoins(0)
    .storeAddress(bank.address)
    .storeRef(content)
    .storeRef(Cell.fromBase64(walletCode))
    .endCell()
  const minter = { code: Cell.fromBase64(minterCode), data }
  const jetton = contractAddress(0, minter)
  let isMinted = false
  const giveJettons = async (to: string, amount: bigint) => {
    isMinted = true
    // The inner cell is the message for the receiver's jetton wallet, which the minter is to pass
    // on.
    const inner = beginCell()
      .storeUint(0x178d4519, 32)
      .storeUint(0, 64)
      .storeCoins(amount)
      .storeAddress(jetton)
      .storeAddress(null)
      .storeCoins(0)
      .storeBit(false)
    const body = beginCell()
      .storeUint(21, 32)
      .storeUint(0, 64)
      .storeAddress(Address.parse(to))
      .storeCoins(toNano('0.05'))
      .storeRef(inner.endCell())
    // `init` goes along each time: the first message puts the minter on the chain, and later ones
    // find it there.
    await bank.send({ to: jetton, value: toNano(1), init: minter, body: body.endCell() })
  }
  // The minter itself works out the address, so `giveJettons` must have run once.
  const findJettonWallet = async (owner: string) => {
    const cell = beginCell().storeAddress(Address.parse(owner)).endCell()
    const { stackReader } = await machine.runGetMethod(jetton, 'get_wallet_address', [
      { type: 'slice', cell },
    ])
    return stackReader.readAddress()
  }
  const readJettons = async (owner: string): Promise<bigint> => {
    const wallet = await findJettonWallet(owner)
    // A jetton wallet comes into being with its first jettons; before that, there is no contract
    // to ask.
    if ((await machine.getContract(wallet)).accountState?.type !== 'active') return 0n
    return (await machine.runGetMethod(wallet, 'get_wallet_data')).stackReader.readBigNumber()
  }

  const send = async (tx: string): Promise<string> => {
    const message = Cell.fromBase64(tx)
    try {
      await execute(message)
    } catch (error) {
      if (!(error instanceof EmulationError)) throw error
      const words = `cannot apply external message to current state : exitcode=${error.exitCode}, steps=17`
      throw new ServerError({ code: 500, message: words })
    }
    // The id is the hash of the message sent, not of a transaction, and `readTransaction` looks
    // for the same.
    return message.hash().toString('hex')
  }

  const answerNode: Record<string, (params: Record<string, unknown>) => Promise<unknown>> = {
    getAddressInformation: async ({ address }) => {
      const { code, data: stored } = await readWallet(readText(address))
      const state = stored ? 'active' : 'uninitialized'
      const [codeText, dataText] = [code, stored].map((cell) => (cell ? toBase64(cell) : ''))
      return { state, code: codeText, data: dataText, sync_utime: machine.now }
    },
    // Rises with each recorded transaction, not with time.
    getMasterchainInfo: async () => ({ last: { seqno: transactions.length } }),
    getConfigParam: async ({ config_id: id }) => {
      const settings = Dictionary.loadDirect(
        Dictionary.Keys.Int(32),
        Dictionary.Values.Cell(),
        machine.config,
      )
      const found = settings.get(Number(id))
      return { config: { bytes: found && toBase64(found) } }
    },
    // The same hash as the server's id, in base64 where that has hex.
    sendBocReturnHash: async ({ boc }) => ({
      hash: Buffer.from(await send(readText(boc)), 'hex').toString('base64'),
    }),
    getTransactions: async ({ address }) => {
      const { hash } = Address.parse(readText(address))
      return transactions
        .filter((transaction) => transaction.address === BigInt(`0x${hash.toString('hex')}`))
        .map(({ raw }) => ({ data: toBase64(raw) }))
    },
    runGetMethod: async ({ address, method, stack }) => {
      const given = Array.isArray(stack) ? stack : []
      const items = given.map(([, boc]): TupleItem => ({ type: 'slice', cell: Cell.fromBase64(boc) }))
      const answer = await machine.runGetMethod(Address.parse(readText(address)), readText(method), items)
      // Items without a cell keep their type, but their value is told as 0x0 whatever it is.
      const write = (item: TupleItem) =>
        'cell' in item ? ['cell', { bytes: toBase64(item.cell) }] : [item.type, '0x0']
      return { exit_code: answer.exitCode, stack: answer.stack.map(write) }
    },
  }

  const describeTokens = async (contract: string, owner?: string): Promise<TokenDetail[]> => {
    // Without a contract it is the coin, and without an owner the amount is 0. Jetton and coin
    // share their symbol and name, so contract and decimals tell them apart: 1500000 units are 1.5
    // of the one and 0.0015 of the other.
    const units = !owner ? 0n : contract ? await readJettons(owner) : (await readWallet(owner)).balance
    const info = {
      ...(contract ? { symbol: 'TON', decimals: 6 } : coin),
      address: contract,
      networkId: network.id,
      name: 'TON',
      logoURI: '',
      isNative: !contract,
      riskLevel: 0,
    }
    const balanceParsed = writeAmount({ units, decimals: info.decimals })
    return [{ info, price: '0', price24h: 0, balance: units.toString(), balanceParsed }]
  }

  const network = describeTestNetwork({
    impl: 'ton',
    chainId: 'mainnet',
    name: 'TON',
    ...coin,
    feeMeta: coin,
    isTestnet: false,
  })
  const chain: RunningChain = {
    giveFirstCoins: async ({ address }) => {
      if (known.has(address)) return
      // Noted before the payment, so that two calls at once don't both pay. The same account
      // written in another way counts as a new one.
      known.add(address)
      // Without `bounce: false`, coins for an address that has no contract yet would come back.
      await bank.send({ to: Address.parse(address), value: firstCoins, bounce: false })
    },
    readAccount: async ({ account: { address } }) => {
      const { balance: units, sequenceNo: nonce } = await readWallet(address)
      const balanceParsed = writeAmount({ units, decimals: coin.decimals })
      return { address, balance: units.toString(), balanceParsed, nonce }
    },
    findTokens: async () => (isMinted ? [jetton.toString()] : []),
    readTokens: async ({ contracts, account }) =>
      (await Promise.all(contracts.map((contract) => describeTokens(contract, account?.address)))).flat(),
    readHistory: async () => ({ data: [], tokens: {}, nfts: {}, hasMore: false }),
    readTransaction: async ({ txid }) => {
      const isDone = transactions.some(({ inMessage, raw }) => {
        // The incoming message as it lies in the raw transaction, so its hash is that of the cell
        // that was sent. An unknown id isn't an error but stays pending.
        const message = raw.refs[0]?.refs[0]
        return inMessage?.info.type === 'external-in' && message?.hash().toString('hex') === txid
      })
      const { Success, Pending } = EOnChainHistoryTxStatus
      return {
        data: { tx: txid, eventId: isDone ? `event-${txid}` : undefined, status: isDone ? Success : Pending },
      }
    },
    // The wallet's own transaction, tried out.
    estimateFee: async ({ encodedTx }) => {
      const {
        from,
        body,
        init_code: code,
        init_data: initData,
        sequenceNo,
      }: Record<string, unknown> = Object(encodedTx)
      if (!body) return { baseFee: '0' }
      // The trial changes the machine, so its state is kept and put back after. It goes past
      // `execute`, and the record stays free of it.
      const before = machine.snapshot()
      const init = beginCell()
        .storeUint(0b00110, 5)
        .storeRef(Cell.fromBase64(readText(code)))
        .storeRef(Cell.fromBase64(readText(initData)))
      const unsigned = Cell.fromBase64(readText(body))
      const message = beginCell()
        .storeUint(0b1000, 4)
        .storeAddress(Address.parse(readText(from)))
        .storeCoins(0)
      // Only a wallet's first message carries its code and data, as it is what puts the wallet on
      // the chain.
      message.storeBit(sequenceNo === 0)
      if (sequenceNo === 0) message.storeBit(true).storeRef(init.endCell())
      // 64 bytes hold the place of the signature, so the message has its real size, and
      // `ignoreChksig` lets it through.
      const signed = beginCell().storeBuffer(Buffer.alloc(64)).storeSlice(unsigned.beginParse())
      message.storeBit(true).storeRef(signed.endCell())
      const { transactions: made } = await machine.sendMessage(message.endCell(), { ignoreChksig: true })
      await machine.loadFrom(before)
      // The first transaction is the wallet's own; what receivers spend isn't counted.
      const sent = made[0]?.outMessages.values() ?? []
      const passing = sent.reduce(
        (sum, { info }) => (info.type === 'internal' ? sum + info.forwardFee : sum),
        0n,
      )
      // Fees of the messages it sends on aren't part of `totalFees`. With 3000000 and 400000 the
      // result is 0.0034.
      const units = (made[0]?.totalFees.coins ?? 0n) + passing
      return { baseFee: writeAmount({ units, decimals: coin.decimals }) }
    },
    isUsualFee: async () => true,
    send: ({ tx }) => send(tx),
    describeRecipient: async () => ({ isContract: false, interacted: EServerInteractedStatus.UNKNOWN }),
    // Missing parameters become an empty object. A method without an answer throws, which
    // `serveTonNode` turns into a reply.
    callNode: async ({ method, params }) => {
      const answer = answerNode[readText(method)]
      if (!answer) throw new Error(`The test has no answer to ${readText(method)}`)
      return { jsonrpc: '2.0', id: 0, result: await answer(Object(params)) }
    },
    mine: async () => undefined,
    stop: async () => undefined,
  }

  const stateDir = await mkdtemp(join(tmpdir(), 'ton-'))
  const readAddress = async (text: string) => ({ address: text, displayAddress: text })
  // `start` hands out the chain that already runs, so whichever server takes the row works on the
  // same machine.
  const row = { network, isInstalled: () => true, readAddress, start: async () => chain }
  const server = startServices({ chains: [row], stateDir })
  return {
    ...chain,
    /** For a host or a wallet server of the test's own. */
    row,
    machine,
    transactions,
    networkId: network.id,
    server,
    jetton: jetton.toString(),
    giveJettons,
    readJettons,
    /** Seconds. */
    skipTime: (seconds: number) => void (machine.now = (machine.now ?? 0) + seconds),
    // Takes the place of the chain's own `stop`, which does nothing. The server ends first, since
    // the directory removed next was given to it.
    stop: async () => {
      await server.stop()
      await rm(stateDir, { recursive: true })
    },
  }
}
