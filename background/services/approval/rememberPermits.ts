import type { BackgroundApi } from '@background/api/BackgroundApi'
import { readFields } from '@shared/helpers/readFields'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { isAddress } from '../../providers/evm/isAddress'
import { readPermits } from '../send/confirmation/readPermits'

/**
 * A signature that lets a contract move a token costs nothing, and no history has it: whoever got it may bring it to the
 * chain at any time. From then on it has to be there to be taken back.
 */
export async function rememberPermits({
  backgroundApi,
  accountId,
  networkId,
  message,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  /** Typed data. */
  message: string
}): Promise<void> {
  if (!networkHelpers.isEvmNetwork({ networkId })) return
  const data: unknown = JSON.parse(message)
  const domain = readFields(readFields(data).domain)
  const given = readPermits(data)
    // A contract that manages many tokens keeps to itself who may take them, and a site can name any number of those.
    .filter(({ token }) => token === domain.verifyingContract)
    // Sites choose the fields of their own data: nobody could be asked about the others.
    .filter(({ token, spender }) => isAddress(token) && isAddress(spender))
    .map(({ token, spender }) => ({
      tokenAddress: token.toLowerCase(),
      spender: spender.toLowerCase(),
      signedAt: Date.now(),
      allowance: '0',
    }))
  if (given.length === 0) return
  const { chainId = networkHelpers.getNetworkChainId({ networkId }) } = domain
  await backgroundApi.simpleDb.localHistory.addGivenApprovals({
    networkId: `${IMPL_EVM}--${BigInt(String(chainId))}`,
    accountAddress: await backgroundApi.serviceAccount.getAccountAddressForApi({ accountId, networkId }),
    given,
  })
}
