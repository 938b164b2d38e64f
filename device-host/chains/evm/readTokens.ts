/*
 * Asks contracts for name, symbol and decimals and builds token records from the answers, in the
 * order of the contracts given.
 */
import type { TokenRecord } from '@shared/types/serverToken'
import type { EvmNetwork } from './createEvmNetwork'
import { findLentToken } from './earn/reserves'
import { findTokenPicture } from './exchange/tokens'
import { readContractValue } from './readContractValue'

/**
 * A missing name or symbol becomes an empty text, so the token is still listed.
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

const readToken = async ({
  network: { id, node },
  contract,
}: {
  network: EvmNetwork
  contract: string
}): Promise<TokenRecord | undefined> => {
  const [name, symbol, decimals] = await Promise.all([
    readContractValue({ node, contract, name: 'name' }),
    readContractValue({ node, contract, name: 'symbol' }),
    readContractValue({ node, contract, name: 'decimals' }),
  ])
  // What doesn't tell its decimals can't be counted.
  if (decimals === undefined) return undefined
  // The picture is that of the token findLentToken names, or else of the contract itself. Ethers
  // decodes decimals as a bigint, hence the conversion to a number.
  return {
    address: contract,
    networkId: id,
    name: textOf(name),
    symbol: textOf(symbol),
    decimals: Number(decimals),
    logoURI: findTokenPicture(findLentToken(contract) ?? contract),
    isNative: false,
    riskLevel: 0,
    type: 'ERC20',
  }
}

/** The tokens among the contracts. */
export const readTokens = async ({
  network,
  contracts,
}: {
  network: EvmNetwork
  contracts: string[]
}): Promise<TokenRecord[]> => {
  // The contracts are asked side by side. One that stays silent is only filtered out, but a
  // failure of the node rejects the whole list.
  const tokens = await Promise.all(contracts.map((contract) => readToken({ network, contract })))
  return tokens.filter((token) => token !== undefined)
}
