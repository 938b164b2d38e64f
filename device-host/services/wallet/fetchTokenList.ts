/*
 * Builds the token list of one account. The chain names the tokens it finds, these are read
 * together with the coin and the wanted ones, then priced, filtered and packed by buildPart. The
 * small-balance and risk parts are always empty.
 */
import { createHash } from 'node:crypto'
import BigNumber from 'bignumber.js'
import type { AccountTokenListPart, TokenDetail } from '@shared/types/serverToken'
import type { Call } from '../Service'
import { readPrices, withPrice } from '../readPrices'
import { openAccount, readTexts } from './readInput'

const buildPart = ({ details, owner }: { details: TokenDetail[]; owner: string }): AccountTokenListPart => {
  const data = details.map(({ info }) => ({ ...info, $key: `${info.networkId}_${owner}_${info.address}` }))
  const values = details.map(
    ({ balance = '0', balanceParsed = '0', price, fiatValue = '0', price24h }, index) => [
      data[index]?.$key,
      { price: Number(price), price24h, balance, balanceParsed, fiatValue },
    ],
  )
  // The hash covers data alone, so a new balance or price in map doesn't change it. The leading 0
  // gives an empty list a sum of "0".
  return {
    data,
    map: Object.fromEntries(values),
    keys: createHash('md5').update(JSON.stringify(data)).digest('hex'),
    fiatValue: BigNumber.sum(0, ...details.map(({ fiatValue = '0' }) => fiatValue)).toFixed(),
  }
}

/** The chain's coin, what the account holds, and what the user asks for by name. */
export const fetchTokenList: Call<'fetchTokenList'> = async (context) => {
  const { input } = context
  const { served, chain, account } = await openAccount(context)
  await chain.giveFirstCoins(account)

  const wanted = readTexts(input.contractList)
  const found = (await chain.findTokens?.(account)) ?? []
  const [unpriced, prices] = await Promise.all([
    chain.readTokens({ contracts: ['', ...wanted, ...found], account }),
    readPrices({ ...context, served }),
  ])
  const details = unpriced.map((detail) => withPrice({ detail, prices }))

  // The chain may write an address in other letter case than the request did, so both sides are
  // lowered before comparing.
  const wantedInLowerCase = wanted.map((contract) => contract.toLowerCase())
  const hidden = readTexts(input.hiddenTokens)
  // Hiding wins over everything, even for the coin. Otherwise a token with balance "0" shows only
  // if it is the coin or was asked for.
  const shown = details.filter(
    ({ info, balance }) =>
      !hidden.includes(info.address) &&
      (info.isNative || balance !== '0' || wantedInLowerCase.includes(info.address.toLowerCase())),
  )
  // An account with an xpub is keyed by it, not by its single address.
  const owner = account.xpub ?? account.address
  return {
    tokens: buildPart({ details: shown, owner }),
    smallBalanceTokens: buildPart({ details: [], owner }),
    riskTokens: buildPart({ details: [], owner }),
  }
}
