/*
 * Looks up token records for a list of contracts and pairs them with the account's balances. The
 * native coin is described without asking a contract and comes first; contracts that readTokens
 * doesn't recognise are left out.
 */
import type { TokenDetail, TokenRecord } from '@shared/types/serverToken'
import { describeTokenBalance } from '../describeTokenBalance'
import type { ChainAccount } from '../LocalChain'
import { nativeTokenOf } from '../nativeTokenOf'
import type { EvmNetwork } from './createEvmNetwork'
import { parseAddress } from './parseAddress'
import { readContractValue } from './readContractValue'
import { readTokens } from './readTokens'

const readBalance = async ({
  network: { node },
  info,
  address,
}: {
  network: EvmNetwork
  info: TokenRecord
  address: string
}): Promise<bigint> => {
  if (info.isNative) return node.getBalance(address)
  const balance = await readContractValue({
    node,
    contract: info.address,
    name: 'balanceOf',
    args: [address],
  })
  // A contract that doesn't answer balanceOf counts as holding nothing, so one odd token can't
  // spoil the list. Failures of the node itself still reject.
  return typeof balance === 'bigint' ? balance : 0n
}

/** The tokens among the contracts, with what the account has of them. */
export const readTokenDetails = async ({
  network,
  contracts: named,
  account,
}: {
  network: EvmNetwork
  /** Empty for the native coin. */
  contracts: string[]
  /**
   * When left out, no balance is read and describeTokenBalance gets undefined instead of zero.
   */
  account?: ChainAccount
}): Promise<TokenDetail[]> => {
  // Parsing comes before the Set, so that texts which parse to the same address give one entry.
  const contracts = [...new Set(named.map(parseAddress).filter((address) => address !== undefined))]
  const native = named.includes('') ? [nativeTokenOf(network)] : []
  const tokens = [...native, ...(await readTokens({ network, contracts }))]
  return Promise.all(
    tokens.map(async (info) =>
      describeTokenBalance({
        info,
        balance: account && (await readBalance({ network, info, address: account.address })),
      }),
    ),
  )
}
