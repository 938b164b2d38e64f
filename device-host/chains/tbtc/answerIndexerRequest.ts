/*
 * Serves the paths below /api/v2 from the local block index, asking the node only to send
 * transactions. Each request first brings the index up to date, then its path picks the call:
 * send, look up a transaction, or describe an account. Amounts are summed as whole units and leave
 * as decimal strings. Refusals become an error in the answer, while other failures are thrown on
 * to the caller.
 */
import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import { ServerError } from '../../services/ServerError'
import { writeAddress } from './addresses'
import type { OwnAddress } from './createAccountBook'
import type { BlockIndex, IndexedTx, Output } from './createBlockIndex'
import { getFee, sumUp } from './describeTransaction'
import { sendTransaction } from './sendTransaction'
import type { BitcoinNode } from './startLitecoind'

type Indexer = {
  node: BitcoinNode
  index: BlockIndex
  listAddresses: (account: { address: string; xpub?: string }) => OwnAddress[]
}

const describeOutput = ({ script, value }: Output, n: number) => {
  const address = writeAddress(script)
  return { n, value: value.toString(), addresses: address ? [address] : [], isAddress: address !== undefined }
}

const describeTx = ({ index, tx }: { index: BlockIndex; tx: IndexedTx }) => {
  const { txid, version, lockTime, inputs, outputs, block, time, hex, vsize } = tx
  return {
    txid,
    version,
    lockTime,
    vin: inputs.map((input, n) => ({
      ...describeOutput(input, n),
      txid: input.txid,
      vout: input.vout,
      sequence: input.sequence,
    })),
    vout: outputs.map((output, n) => {
      // Looked up by transaction and position. An unspent output gets neither of the two fields,
      // rather than a false one.
      const spentTxId = index.findSpender({ txid, vout: n })
      return {
        ...describeOutput(output, n),
        hex: output.script,
        ...(spentTxId && { spent: true, spentTxId }),
      }
    }),
    blockHash: block?.hash,
    blockHeight: block?.height ?? -1,
    confirmations: index.countConfirmations(tx),
    blockTime: time,
    value: sumUp(outputs).toString(),
    valueIn: sumUp(inputs).toString(),
    fees: getFee(tx).toString(),
    vsize,
    hex,
  }
}

/** What an account or one of its addresses has got and given away. */
const describeFlows = ({ index, scripts }: { index: BlockIndex; scripts: string[] }) => {
  // Transactions also carry the scripts of others, so both sums count only own ones. Change counts
  // as received again: get 100, then spend it with 30 to someone else and 69 back, and 169
  // received less 100 sent leaves 69.
  const own = new Set(scripts)
  const txs = index.listTxs(scripts)
  const isOwn = ({ script }: Output) => own.has(script)
  const received = sumUp(txs.flatMap(({ outputs }) => outputs).filter(isOwn))
  const sent = sumUp(txs.flatMap(({ inputs }) => inputs).filter(isOwn))
  return {
    count: txs.length,
    amounts: {
      balance: (received - sent).toString(),
      totalReceived: received.toString(),
      totalSent: sent.toString(),
    },
  }
}

/** Which addresses of an account are listed: by default those that have coins. */
const listings: Partial<Record<string, (flows: ReturnType<typeof describeFlows>) => boolean>> = {
  derived: () => true,
  used: ({ count }) => count > 0,
}

const describeXpub = ({
  indexer,
  xpub,
  query,
}: {
  indexer: Indexer
  xpub: string
  query: URLSearchParams
}) => {
  const { index, listAddresses } = indexer
  const addresses = listAddresses({ address: '', xpub })
  // Taken over all scripts at once, not summed up from the addresses, as one transaction can touch
  // several of them and must count once.
  const { count, amounts } = describeFlows({ index, scripts: addresses.map(({ script }) => script) })
  const tokens = addresses.map(({ address, script, path }) => ({
    address,
    path,
    flows: describeFlows({ index, scripts: [script] }),
  }))
  // A missing or unknown choice falls back to addresses whose balance isn't 0.
  const isListed = listings[query.get('tokens') ?? ''] ?? (({ amounts: { balance } }) => balance !== '0')
  return {
    address: xpub,
    ...amounts,
    txs: count,
    usedTokens: tokens.filter(({ flows }) => flows.count > 0).length,
    tokens: tokens
      .filter(({ flows }) => isListed(flows))
      .map(({ address: name, path, flows }) => ({
        type: 'XPUBAddress',
        name,
        path,
        transfers: flows.count,
        decimals: 8,
        ...flows.amounts,
      })),
  }
}

const answer = async ({ indexer, url, body }: { indexer: Indexer; url: string; body?: string }) => {
  const { node, index } = indexer
  await index.refresh()
  // The base only makes a bare path readable as a URL; its host is never used.
  const { pathname, searchParams: query } = new URL(url, 'http://localhost')
  // Where the path doesn't match, the call stays undefined and ends in the 404 below. The item may
  // contain slashes, as descriptors of keys do, and is decoded after matching.
  const [, call, item = ''] = /^\/api\/v2\/(\w+)\/(.*)$/.exec(pathname) ?? []
  const subject = decodeURIComponent(item)
  if (pathname === '/api/v2') {
    return { blockbook: { coin: 'Testnet', bestHeight: index.getHeight(), inSync: true } }
  }
  switch (call) {
    case 'sendtx':
      // The body goes first, and the path's item serves only when there is none.
      return { result: await sendTransaction({ node, index, tx: body ?? subject }) }
    case 'tx': {
      const tx = index.getTx(subject)
      if (!tx) throw new ServerError({ code: 400, message: `Transaction '${subject}' not found` })
      return describeTx({ index, tx })
    }
    case 'xpub':
      return describeXpub({ indexer, xpub: subject, query })
    default:
      throw new ServerError({ code: 404, message: `The local indexer has no answer to ${url}` })
  }
}

/** Answers as indexers do that speak version 2 of the Blockbook API. */
export const answerIndexerRequest = async ({
  request: { url, body },
  ...indexer
}: Indexer & { request: Record<string, unknown> }): Promise<Pick<JsonRpcAnswer, 'result' | 'error'>> => {
  try {
    const text = typeof body === 'string' ? body : undefined
    return { result: await answer({ indexer, url: String(url), body: text }) }
  } catch (error) {
    // Only refusals meant for the caller are turned into answers. A code of -25 with the message
    // "x", for instance, gives "-25: x", while 400 leaves the message as it is.
    if (!(error instanceof ServerError)) throw error
    const { code, message } = error
    // Of the node's refusals, indexers give the code, too.
    return { error: { code, message: code < 0 ? `${code}: ${message}` : message } }
  }
}
