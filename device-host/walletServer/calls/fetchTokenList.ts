/*
 * Builds the token list of an account. Contracts named by the caller are joined with those
 * `findReceivedContracts` reports, their details are read along with the native coin's, and hidden
 * or empty ones are filtered out. `buildPart` then gives the three lists of the reply their common
 * shape; only the first is filled.
 */
import { createHash } from 'node:crypto'
import type { AccountTokenListPart, TokenDetail } from '@shared/types/serverToken'
import type { Call } from '../Call'
import { findReceivedContracts } from '../chain/findReceivedContracts'
import { fundNewAddress } from '../chain/fundNewAddress'
import { nativeTokenOf } from '../chain/nativeTokenOf'
import { readTokenDetails } from '../chain/readTokenDetails'
import { readTokens } from '../chain/readTokens'
import { readAddress, readAddresses, readNetwork, readOwner } from '../readInput'

/**
 * `$key` links an entry of `data` to its balance in `map`. The hash in `keys` covers `data` alone,
 * so a changed balance by itself leaves it the same.
 */
const buildPart = ({ details, owner }: { details: TokenDetail[]; owner: string }): AccountTokenListPart => {
  const data = details.map(({ info }) => ({ ...info, $key: `${info.networkId}_${owner}_${info.address}` }))
  const values = details.map(({ balance = '0', balanceParsed = '0' }, index) => [
    data[index]?.$key,
    { price: 0, price24h: 0, balance, balanceParsed, fiatValue: '0' },
  ])
  return {
    data,
    map: Object.fromEntries(values),
    keys: createHash('md5').update(JSON.stringify(data)).digest('hex'),
    fiatValue: '0',
  }
}

/** The native coin, what the address holds, and what the user asks for by name. */
export const fetchTokenList: Call<'fetchTokenList'> = async (context) => {
  const { input } = context
  const network = readNetwork(context)
  const address = readAddress(input, 'accountAddress')
  await fundNewAddress({ network, address })

  const wanted = readAddresses(input, 'contractList')
  const hidden: unknown[] = Array.isArray(input.hiddenTokens) ? input.hiddenTokens : []
  // The set keeps a contract that is both wanted and received from being listed twice.
  const contracts = [...new Set([...wanted, ...(await findReceivedContracts({ network, address }))])]
  const tokens = [nativeTokenOf(network), ...(await readTokens({ network, contracts }))]
  const details = await readTokenDetails({ network, tokens, address })

  const owner = readOwner(input, address)
  // Hiding wins over everything, even for the native coin or a wanted token. Of the others, a
  // balance of '0' stays only if the token is native or wanted.
  const shown = details.filter(
    ({ info, balance }) =>
      !hidden.includes(info.address) && (info.isNative || balance !== '0' || wanted.includes(info.address)),
  )
  return {
    tokens: buildPart({ details: shown, owner }),
    smallBalanceTokens: buildPart({ details: [], owner }),
    riskTokens: buildPart({ details: [], owner }),
  }
}
