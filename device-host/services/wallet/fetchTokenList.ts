import { createHash } from 'node:crypto'
import type { AccountTokenListPart, TokenDetail } from '@shared/types/serverToken'
import type { Call } from '../Service'
import { openAccount, readTexts } from './readInput'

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

/** The chain's coin, what the account holds, and what the user asks for by name. */
export const fetchTokenList: Call<'fetchTokenList'> = async (context) => {
  const { input } = context
  const { chain, account } = await openAccount(context)
  await chain.giveFirstCoins(account)

  const wanted = readTexts(input.contractList)
  const found = (await chain.findTokens?.(account)) ?? []
  const details = await chain.readTokens({ contracts: ['', ...wanted, ...found], account })

  const wantedInLowerCase = wanted.map((contract) => contract.toLowerCase())
  const hidden = readTexts(input.hiddenTokens)
  const shown = details.filter(
    ({ info, balance }) =>
      !hidden.includes(info.address) &&
      (info.isNative || balance !== '0' || wantedInLowerCase.includes(info.address.toLowerCase())),
  )
  const owner = account.xpub ?? account.address
  return {
    tokens: buildPart({ details: shown, owner }),
    smallBalanceTokens: buildPart({ details: [], owner }),
    riskTokens: buildPart({ details: [], owner }),
  }
}
