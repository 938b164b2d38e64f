/*
 * Stands in for the BFC chain by tying a coin ledger to a scripted chain. Balances, node calls and
 * signed payments all go to the one ledger, so what `accept` carries out shows in the next
 * balance.
 */
import { TransactionBlock } from '@benfen/bfc.js/transactions'
import { hex2BfcAddress } from '@benfen/bfc.js/utils'
import { BFC_TYPE_ARG } from '@shared/constants/nativeCoins'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from '../createScriptedChain'
import { createCoinLedger } from './createCoinLedger'
import { estimateBudget } from './createSuiChain'

export const busd = { address: `0x${'c8'.padStart(64, '0')}::busd::BUSD`, symbol: 'BUSD', decimals: 9 }

export function createBfcChain() {
  const ledger = createCoinLedger({ coinType: BFC_TYPE_ARG, tokenType: busd.address })
  const chain = createScriptedChain({
    networkId: presetNetworksMap.bfc.id,
    coinAddress: BFC_TYPE_ARG,
    tokens: [busd],
    // A text counts as an address only if it comes back unchanged from hex, so plain hex yields
    // undefined.
    readAddress: (text) => (hex2BfcAddress(ledger.toHex(text)) === text ? text : undefined),
    readBalance: ({ address, contract }) =>
      writeAmount({ units: ledger.readBalance(address, contract), decimals: 9 }),
    estimateFee: (encodedTx) => {
      // A server has to read what it prices.
      if (isPlainObject(encodedTx)) TransactionBlock.from(String(encodedTx.rawTx))
      return estimateBudget()
    },
    callNode: ({ method, params }) => {
      // The ledger cuts off whatever prefix a method has, so names of another chain have to be
      // stopped here.
      if (!method.startsWith('bfc')) throw new Error(`Method not found: ${method}`)
      return ledger.answer({ method, params, write: hex2BfcAddress })
    },
    accept: ledger.accept,
  })
  return { ...chain, ledger }
}
