/*
 * Brings up an EVM chain and returns the object through which the host uses it. It starts a local
 * Anvil or connects to a node that is given, wraps it as a network, and adds a keeper and, if
 * wanted, an exchange and earn products. A new chain can first live through a simulated past. The
 * methods returned are mostly thin adapters that share this one node, network and keeper.
 */
import { Wallet, id } from 'ethers'
import { EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { formatAmount } from '../formatAmount'
import type { RunningChain } from '../LocalChain'
import { startAnvil } from './anvil/startAnvil'
import { listApprovals } from './approvals/listApprovals'
import { callPublicly } from './callPublicly'
import { createDollarPayer } from './createDollarPayer'
import { createEvmNetwork } from './createEvmNetwork'
import { estimateFee } from './estimateFee'
import { simulateLoans } from './earn/simulateLoans'
import { startProducts } from './earn/startProducts'
import { createKeeper } from './exchange/createKeeper'
import { startExchange } from './exchange/startExchange'
import { findReceivedContracts } from './findReceivedContracts'
import { fundNewAddress } from './fundNewAddress'
import { isContract } from './isContract'
import { isUsualFee } from './isUsualFee'
import { simulatePast } from './market/simulatePast'
import { listNfts } from './nfts/listNfts'
import { readNfts } from './nfts/readNfts'
import { parseTransaction } from './parseTransaction'
import { payOut } from './payOut'
import { createPerpsVault } from './createPerpsVault'
import { readHistory } from './readHistory'
import { readInteraction } from './readInteraction'
import { readTokenDetails } from './readTokenDetails'
import { readTransactionDetail } from './readTransactionDetail'
import { sendTransaction } from './sendTransaction'

/** In seconds. */
const month = 30 * 86_400

/**
 * The flags build on each other: `hasEarn` does nothing without `hasExchange`, and a past is
 * simulated only with an exchange on a new Anvil. With a `nodeUrl` no Anvil is started, so
 * `blockTime` has no effect.
 */
export const runEvmChain = async ({
  network: listedNetwork,
  stateDir,
  nodeUrl: givenUrl,
  blockTime,
  hasExchange,
  hasEarn,
  hasPast,
}: {
  network: ServerNetwork
  stateDir: string
  nodeUrl?: string
  blockTime?: number
  hasExchange: boolean
  hasEarn: boolean
  hasPast: boolean
}): Promise<RunningChain> => {
  // Time on a chain only moves forward, so one that shall have a past has to begin a month ago.
  // Date.now() counts milliseconds, the chain seconds.
  const firstTime = hasPast ? Math.floor(Date.now() / 1000) - month : undefined
  const anvil = givenUrl === undefined ? await startAnvil({ stateDir, blockTime, firstTime }) : undefined
  // Anvil's own address comes first. The last fallback is never reached, since Anvil is started
  // whenever no URL is given.
  const nodeUrl = anvil?.url ?? givenUrl ?? ''
  const network = createEvmNetwork({ network: listedNetwork, nodeUrl })
  const { node } = network
  const keeper = createKeeper({ node })
  const exchange = hasExchange ? startExchange({ network, keeper, stateDir }) : undefined
  const earn = exchange && hasEarn ? startProducts({ network, keeper, exchange }) : undefined
  // With a given URL `anvil` is undefined, so no simulated past is written to a node that was
  // started elsewhere.
  if (exchange && hasPast && anvil?.isNew) {
    // Opening comes before the simulation. If either fails, the error is swallowed and the chain
    // still starts, with part of a past or none.
    await (earn ?? exchange)
      .open()
      .then(() => simulatePast({ node, keeper, listLoans: earn && simulateLoans() }))
      .catch(() => undefined)
    // Whoever uses the chain has to find it in the present, whatever became of its past.
    await node.send('evm_mine', [Math.floor(Date.now() / 1000)])
  }
  // Runs for any Anvil started here, simulated past or not, and only after the block above has
  // brought the chain to the present.
  await anvil?.finishPast()

  return {
    giveFirstCoins: ({ address }) => fundNewAddress({ node, address }),
    readAccount: async ({ account: { address } }) => {
      // "latest" leaves out transactions that still wait, so the nonce counts mined ones only.
      const [balance, nonce] = await Promise.all([
        node.getBalance(address),
        node.getTransactionCount(address, 'latest'),
      ])
      const balanceParsed = formatAmount({ amount: balance, decimals: network.decimals })
      return { address, balance: balance.toString(), balanceParsed, nonce }
    },
    findTokens: ({ address }) => findReceivedContracts({ network, address }),
    readTokens: ({ contracts, account }) => readTokenDetails({ network, contracts, account }),
    listApprovals: ({ account: { address }, locale }) => listApprovals({ network, address, locale }),
    listNfts: (params) => listNfts({ network, ...params }),
    readNfts: (params) => readNfts({ network, ...params }),
    readHistory: (params) => readHistory({ network, ...params }),
    readTransaction: (params) => readTransactionDetail({ network, ...params }),
    estimateFee: (params) => estimateFee({ node, ...params }),
    isUsualFee: (params) => isUsualFee({ node, ...params }),
    parseTransaction: async (encodedTx) => {
      // Where no recipient can be read, the answer is false and the node isn't asked.
      const to = parseTransaction(encodedTx)?.to
      return { to: { isContract: to !== undefined && (await isContract({ node, address: to })) } }
    },
    send: (params) => sendTransaction({ network, ...params }),
    describeRecipient: async ({ from, to }) => {
      // Without a sender there is no history to search, so the answer is UNKNOWN straight away.
      const [isToContract, interacted] = await Promise.all([
        isContract({ node, address: to }),
        from ? readInteraction({ node, from, to }) : EServerInteractedStatus.UNKNOWN,
      ])
      return { isContract: isToContract, interacted }
    },
    openExchange: exchange?.open,
    openEarn: earn?.open,
    perpsVault: exchange && createPerpsVault({ node, keeper }),
    dollarPayer: exchange && createDollarPayer({ node, keeper, chainId: network.chainId }),
    bridge: {
      findDepositAddress: async (order) => new Wallet(id(`deposit ${order}`)).address.toLowerCase(),
      payOut: (params) => payOut({ node, chainId: network.chainId, ...params }),
    },
    callNode: (request) => callPublicly({ nodeUrl, request }),
    // Hands out the node's hexadecimal text as it is: block 16 gives "0x10".
    readTip: async () => String(await node.send('eth_blockNumber', [])),
    mine: async () => void (await node.send('evm_mine', [])),
    ended: anvil?.ended,
    // The order matters: the keeper and the exchange work with the node, so they stop before the
    // provider is destroyed, and Anvil goes last. A node that was given by URL keeps running.
    stop: async () => {
      keeper.stop()
      await exchange?.stop()
      node.destroy()
      await anvil?.stop()
    },
  }
}
