/*
 * Plays the vault of the perps exchange on the test chain: it reads deposits from the dollar's
 * Transfer logs and pays withdrawals out of the vault's address. Neither direction keeps state
 * here. Deposits are read from a block number that the caller hands back, and payouts rely on the
 * vault's transaction count. If the vault holds too little, the keeper adds the rest, and those
 * top-ups are left out of the deposits.
 */
import BigNumber from 'bignumber.js'
import { Interface, parseEther, toQuantity, zeroPadValue } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { formatAmount } from '../formatAmount'
import type { PerpsVault, PerpsWithdrawal } from '../PerpsVault'
import type { Keeper } from './exchange/createKeeper'
import { keeper as keeperAddress, places } from './exchange/places'

/** The wallet knows it as the exchange's address for deposits. */
export const perpsVaultAddress = '0x2df1c51e09aecf9cacb7bc98cb1742757f163df7'

/** Deposits go to a contract, as elsewhere. It refuses the chain's coins, and the host acts for it. */
export const placePerpsVault = async (node: JsonRpcProvider): Promise<void> =>
  node.send('anvil_setCode', [perpsVaultAddress, '0x600080fd'])

const dollarDecimals = 18
const dollarInterface = new Interface([
  'event Transfer(address indexed from, address indexed to, uint256 amount)',
  'function transfer(address to, uint256 amount) returns (bool)',
  'function balanceOf(address owner) view returns (uint256)',
])
const transferTopic = dollarInterface.getEvent('Transfer')?.topicHash ?? ''
const gas = 100_000

const encodeTransfer = (to: string, amount: bigint) =>
  dollarInterface.encodeFunctionData('transfer', [to, amount])

export const createPerpsVault = ({ node, keeper }: { node: JsonRpcProvider; keeper: Keeper }): PerpsVault => {
  const listDeposits: PerpsVault['listDeposits'] = async (fromBlock) => {
    // The tip is fixed before the logs are read and is also their upper end. A block mined
    // meanwhile falls to the next call, which starts at tip + 1, so none is skipped or read twice.
    const tip = await node.getBlockNumber()
    if (fromBlock > tip) return { deposits: [], next: tip + 1 }
    const logs = await node.getLogs({
      address: places.dollar,
      topics: [transferTopic, null, zeroPadValue(perpsVaultAddress, 32)],
      fromBlock,
      toBlock: tip,
    })
    const amounts = new Map<string, bigint>()
    for (const { transactionHash, data } of logs) {
      // One transaction can pay in several times. Its transfers are added up, so that each txId
      // appears once: 40 and 60 make one deposit of 100.
      amounts.set(transactionHash, (amounts.get(transactionHash) ?? 0n) + BigInt(data))
    }
    const found = await Promise.all(
      [...amounts].map(async ([txId, units]) => {
        const transaction = await node.getTransaction(txId)
        if (!transaction) throw new Error('The test chain has lost a deposit')
        const amount = new BigNumber(formatAmount({ amount: units, decimals: dollarDecimals }))
        // The owner is whoever signed the transaction, even if the dollars came from another
        // address. Lower case is needed for the comparison with the keeper below.
        return { txId, owner: transaction.from.toLowerCase(), amount }
      }),
    )
    return { deposits: found.filter(({ owner }) => owner !== keeperAddress), next: tip + 1 }
  }

  /** What users have won may be more than what others have paid in. */
  const fillUp = async (needed: bigint) => {
    const data = dollarInterface.encodeFunctionData('balanceOf', [perpsVaultAddress])
    const missing = needed - BigInt(await node.call({ to: places.dollar, data }))
    if (missing <= 0n) return
    const call = { to: places.dollar, data: encodeTransfer(perpsVaultAddress, missing), gas }
    await keeper.send([call], { isUrgent: true })
  }

  /** The vault sends nothing else, so its count of transactions says how many have gone out: none goes twice. */
  const payOut = async (withdrawals: readonly PerpsWithdrawal[]) => {
    if (withdrawals.length === 0) return
    const sent = await node.getTransactionCount(perpsVaultAddress, 'pending')
    // Callers must pass all withdrawals since the first, in unchanged order, as the count is used
    // as a place in the list. With 2 sent and 5 given, the last 3 go out.
    const missing = withdrawals.slice(sent).map(({ to, amount }) => ({
      to,
      units: BigInt(amount.shiftedBy(dollarDecimals).toFixed(0, BigNumber.ROUND_DOWN)),
    }))
    if (missing.length === 0) return
    await fillUp(missing.reduce((sum, { units }) => sum + units, 0n))
    // The vault's code refuses coins, so the balance for fees is set directly.
    await node.send('anvil_setBalance', [perpsVaultAddress, toQuantity(parseEther('1000'))])
    // There is no key for this address; the node has to accept its transactions unsigned.
    await node.send('anvil_impersonateAccount', [perpsVaultAddress])
    for (const [place, { to, units }] of missing.entries()) {
      const call = { to: places.dollar, data: encodeTransfer(to, units), gas: toQuantity(gas) }
      // The explicit number ties each payment to its place in the list: after 2 sent, the next get
      // 2, 3 and 4.
      const nonce = toQuantity(sent + place)
      await node.send('eth_sendTransaction', [{ ...call, from: perpsVaultAddress, nonce }])
    }
  }

  return {
    address: perpsVaultAddress,
    dollar: places.dollar,
    tokens: { ETH: '', GOLD: places.gold },
    listDeposits,
    payOut,
  }
}
