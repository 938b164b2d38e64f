import { groupOfAddress } from '@alephium/web3'
import { readUnsignedTx } from '@chains/alph/transactions/readUnsignedTx'

type Description = { txId: string; gasAmount: number; gasPrice: string; fromGroup: number; toGroup: number }

/** Read from its own bytes: no node that fails can keep what was paid from the site. */
export function describeSignedTx({
  unsignedTx,
  signerAddress,
}: {
  unsignedTx: string
  signerAddress: string
}): Description {
  const { txId, gasAmount, gasPrice, fixedOutputs } = readUnsignedTx(unsignedTx)
  const fromGroup = groupOfAddress(signerAddress)
  const groups = fixedOutputs.map(({ address }) => groupOfAddress(address))
  return {
    txId,
    gasAmount,
    gasPrice,
    fromGroup,
    // A transaction is of two groups at most.
    toGroup: groups.find((group) => group !== fromGroup) ?? fromGroup,
  }
}
