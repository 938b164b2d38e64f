/*
 * Runs a test chain on a local node and answers the wallet's requests about it. Most answers come
 * from the block index, which is refreshed first and then read without a pause, so that one answer
 * shows one state of the chain. Fee rates, the tip and sending go to the node itself. A timer puts
 * waiting payments into blocks, and new accounts get a first coin.
 */
import { EOnChainHistoryTxStatus, EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { readFields } from '../../readFields'
import { assetKey } from '../assetKey'
import { describeTokenBalance } from '../describeTokenBalance'
import type { ChainAccount, RunningChain } from '../LocalChain'
import { nativeTokenOf } from '../nativeTokenOf'
import { takeTurns } from '../takeTurns'
import { readScript } from './addresses'
import { answerIndexerRequest } from './answerIndexerRequest'
import { createAccountBook } from './createAccountBook'
import { createBlockIndex } from './createBlockIndex'
import { createGiver } from './createGiver'
import { describeTransaction } from './describeTransaction'
import { readAccount, readBalance } from './readAccount'
import { readFeeRates } from './readFeeRates'
import { sendTransaction } from './sendTransaction'
import { startLitecoind } from './startLitecoind'
import type { BitcoinNode } from './startLitecoind'

type BitcoinChain = RunningChain & Pick<BitcoinNode, 'call'>

const answerFrom = async ({
  node,
  network,
  blockTime,
}: {
  node: BitcoinNode
  network: ServerNetwork
  blockTime: number
}): Promise<BitcoinChain> => {
  const index = createBlockIndex(node)
  const { listAddresses, listSiblings } = createAccountBook(index)
  // Refreshes the index for the first time and, on a chain below height 101, mines up to there; at
  // that height the reward of block 1 has 101 confirmations and can be given away.
  const { give, mine } = await createGiver({ node, index })
  const token = nativeTokenOf(network)
  const tokens = {
    [assetKey({ networkId: network.id, contract: '' })]: describeTokenBalance({ info: token }),
  }

  // An empty pool makes no block, so an idle chain doesn't grow.
  const mineWhatWaits = async () => {
    const { size } = await node.call<{ size: number }>('getmempoolinfo')
    if (size > 0) await mine()
  }
  // A node that doesn't answer is asked again the next time.
  const timer = setInterval(() => void mineWhatWaits().catch(() => undefined), blockTime * 1000)

  /** As the chain stands now. */
  const findAddresses = async (account: ChainAccount) => {
    await index.refresh()
    return listAddresses(account)
  }

  // Use is judged by transactions, not by coins left: an account that has spent everything gets no
  // second gift. The refresh inside findAddresses shows the gift of the turn before.
  const giveToNew = async (account: ChainAccount) => {
    const addresses = await findAddresses(account)
    const [first] = addresses
    if (first && !addresses.some(({ script }) => index.isUsed(script))) await give(first.script)
  }
  const giveInTurn = takeTurns()

  return {
    call: node.call,
    // One after the other, so that whoever asked at the same moment finds the coins there.
    giveFirstCoins: (account) => giveInTurn(() => giveToNew(account)),
    readAccount: async ({ account, withCoins }) => {
      const addresses = await findAddresses(account)
      return { address: account.address, ...readAccount({ network, index, addresses, withCoins }) }
    },
    readTokens: async ({ contracts, account }) => {
      // The empty contract stands for the coin of the chain, the one token there is here.
      if (!contracts.includes('')) return []
      // Without an account the token is described without a balance.
      const addresses = account && (await findAddresses(account))
      return [describeTokenBalance({ info: token, balance: addresses && readBalance({ index, addresses }) })]
    },
    readHistory: async ({ account, tokenAddress, limit }) => {
      // A request for some token finds no addresses, and so an empty history.
      const addresses = tokenAddress ? [] : await findAddresses(account)
      // Payments that wait are left out here, though the index lists them.
      const txs = index.listTxs(addresses.map(({ script }) => script)).filter(({ block }) => block)
      return {
        data: txs.slice(0, limit).map((tx) => describeTransaction({ network, account, addresses, tx })),
        tokens,
        nfts: {},
        hasMore: txs.length > limit,
      }
    },
    readTransaction: async ({ txid, account = { address: '' } }) => {
      const addresses = await findAddresses(account)
      // Looked up by id alone, whether or not the account takes part. An id that the index doesn't
      // know is answered as pending, like one that waits.
      const tx = index.getTx(txid)
      if (!tx?.block) return { data: { tx: txid, status: EOnChainHistoryTxStatus.Pending } }
      const item = describeTransaction({ network, account, addresses, tx })
      return { data: { ...item, confirmations: index.countConfirmations(tx) }, tokens }
    },
    readRawTransactions: async (txids) => {
      await index.refresh()
      // Unknown ids drop out of the answer instead of failing it.
      const found = txids.flatMap((txid) => index.getTx(txid) ?? [])
      return Object.fromEntries(found.map(({ txid, hex }) => [txid, hex]))
    },
    estimateFee: async () => {
      const rates = await readFeeRates(node)
      return { feeUTXO: rates.map((feeRate) => ({ feeRate: String(feeRate) })) }
    },
    isUsualFee: async ({ encodedTx, fee }) => {
      const { txSize, psbtHex } = readFields(encodedTx)
      // Nobody tells the size of what a site built. It takes less room than what it is written in.
      const size = Number(txSize) || String(psbtHex ?? '').length / 2
      const [fastest] = await readFeeRates(node)
      // The fee comes in whole coins, the rates in the smallest unit. With a fastest rate of 3 and
      // a size of 200, up to 10 * 3 * 200 = 6000 passes, which is 0.00006. An unknown size passes
      // too.
      return !size || fee * 1e8 <= 10 * fastest * size
    },
    send: (params) => sendTransaction({ node, index, ...params }),
    describeRecipient: async ({ from, to }) => {
      await index.refresh()
      // A payment from a sibling address counts as well, since the wallet may have taken its coins
      // from there.
      const payers = new Set((from ? listSiblings(from) : []).map(({ script }) => script))
      const script = readScript(to) ?? ''
      // Waiting payments count, as nothing filters by block. One transaction must have both the
      // payer and the recipient.
      const hasPaid = index
        .listTxs([script])
        .some(
          ({ inputs, outputs }) =>
            inputs.some((input) => payers.has(input.script)) &&
            outputs.some((output) => output.script === script),
        )
      const { TRUE, FALSE } = EServerInteractedStatus
      return { isContract: false, interacted: hasPaid ? TRUE : FALSE }
    },
    callNode: async (request) => {
      const id = typeof request.id === 'number' ? request.id : 0
      return { jsonrpc: '2.0', id, ...(await answerIndexerRequest({ node, index, listAddresses, request })) }
    },
    readTip: () => node.call<string>('getbestblockhash'),
    mine,
    ended: node.ended,
    stop: async () => {
      // Before the node stops, so that no further round asks a node that is ending.
      clearInterval(timer)
      await node.stop()
    },
  }
}

/** Runs the node, mines what waits, and answers from an index of the blocks. */
export const runBitcoinChain = async ({
  network,
  stateDir,
  blockTime = 5,
}: {
  network: ServerNetwork
  stateDir: string
  blockTime?: number
}): Promise<BitcoinChain> => {
  const node = await startLitecoind({ stateDir })
  // Once the node runs, a failure in the setup would leave it behind with nobody to stop it.
  return answerFrom({ node, network, blockTime }).catch(async (error: unknown) => {
    await node.stop()
    throw error
  })
}
