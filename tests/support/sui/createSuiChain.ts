/*
 * Stands in for the Sui chain: a scripted chain asks one coin ledger for balances, node answers
 * and payments, and the fee is a fixed offer of two budgets. Ids pass through `write` unchanged,
 * as the ledger already keeps them in hex.
 */
import { Transaction } from '@mysten/sui/transactions'
import { isValidSuiAddress } from '@mysten/sui/utils'
import { SUI_TYPE_ARG } from '@shared/constants/nativeCoins'
import { SuiUSDC } from '@shared/constants/tokenAddresses'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from '../createScriptedChain'
import { createCoinLedger } from './createCoinLedger'

/**
 * Storage less rebate is 1976001 − 978120 = 997881, the fixed part of what the ledger charges. At
 * a price of 750 it takes 1747881, so the first budget leaves 750000 unused; at 1000 it takes
 * 1997881 and the second leaves 1000000.
 */
const cost = { computationCostBase: '1000', storageCost: '1976001', storageRebate: '978120' }

/** What the wallet server tells of a payment's fee: with some reserve, and for who is in a hurry. */
export const estimateBudget = () => ({
  feeBudget: [
    { ...cost, budget: '2497881', gasPrice: '0.00000075' },
    { ...cost, budget: '2997881', gasPrice: '0.000001' },
  ],
})

export function createSuiChain() {
  const ledger = createCoinLedger({ coinType: SUI_TYPE_ARG, tokenType: SuiUSDC })
  const chain = createScriptedChain({
    networkId: presetNetworksMap.sui.id,
    coinAddress: SUI_TYPE_ARG,
    tokens: [{ address: SuiUSDC, symbol: 'USDC', decimals: 6 }],
    readAddress: (text) => (isValidSuiAddress(text) ? text : undefined),
    readBalance: ({ address, contract }) =>
      writeAmount({ units: ledger.readBalance(address, contract), decimals: contract === SuiUSDC ? 6 : 9 }),
    estimateFee: (encodedTx) => {
      // A server has to read what it prices.
      if (isPlainObject(encodedTx)) Transaction.from(String(encodedTx.rawTx))
      return estimateBudget()
    },
    callNode: ({ method, params }) => ledger.answer({ method, params, write: (id) => id }),
    accept: ledger.accept,
  })
  return { ...chain, ledger }
}
