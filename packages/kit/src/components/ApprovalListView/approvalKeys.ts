type OnNetwork = { networkId: string }

/** Finds what is known of a spender. */
export const buildContractMapKey = ({
  networkId,
  contractAddress,
}: OnNetwork & { contractAddress: string }) => `${networkId}_${contractAddress}`

/** Finds what is known of an approved token. */
export const buildTokenMapKey = ({ networkId, tokenAddress }: OnNetwork & { tokenAddress: string }) =>
  `${networkId}_${tokenAddress}`

/** Names one token that one contract may move of one account. */
export const buildSelectedTokenKey = ({
  accountId,
  networkId,
  contractAddress,
  tokenAddress,
}: OnNetwork & { accountId: string; contractAddress: string; tokenAddress: string }) =>
  [accountId, networkId, contractAddress, tokenAddress].join('_')
