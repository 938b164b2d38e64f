/*
 * Lists an account's NFTs page by page; a chain that can't list them gives an empty last page.
 */
import type { Call } from '../Service'
import { openAccount, refuse } from './readInput'

export const fetchNftList: Call<'fetchNftList'> = async (context) => {
  const { chain, account } = await openAccount(context)
  const cursor = String(context.input.cursor ?? '')
  if (!/^\d*$/.test(cursor)) refuse('cursor must come from the page before')
  return (await chain.listNfts?.({ account, cursor })) ?? { data: [], next: '' }
}
