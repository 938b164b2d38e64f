import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { listFeeLevels } from './listFeeLevels'
import type { TxFeeEstimate } from './selectFees'

export type Costs = {
  estimates: TxFeeEstimate[]
  /** What the account has of the native coin. */
  balance: string
  logoURI: string
}

/** What the transactions may cost, and what there is to pay it. */
export async function loadCosts({
  unsignedTxs,
  ...account
}: {
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
}): Promise<Costs> {
  const { serviceAccount, serviceGas, serviceToken } = backgroundApiProxy
  const [accountAddress, nativeAddress] = await Promise.all([
    serviceAccount.getAccountAddressForApi(account),
    serviceToken.getNativeTokenAddress(account),
  ])
  const estimate = async ({ encodedTx, txSize }: UnsignedTx): Promise<TxFeeEstimate> => {
    const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx })
    const fees = await serviceGas.estimateFee({ ...account, ...request, accountAddress })
    return { levels: listFeeLevels(fees), txSize, estimateFeeParams: request.estimateFeeParams }
  }
  const [estimates, [nativeToken]] = await Promise.all([
    Promise.all(unsignedTxs.map(estimate)),
    serviceToken.fetchTokensDetails({ ...account, contractList: [nativeAddress] }),
  ])
  return {
    estimates,
    balance: nativeToken?.balanceParsed ?? '0',
    logoURI: nativeToken?.info.logoURI ?? '',
  }
}
