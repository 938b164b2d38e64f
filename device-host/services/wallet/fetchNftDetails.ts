/*
 * Looks up the NFTs that the request names, leaving out ids that can't be read.
 */
import type { Call } from '../Service'
import { openAccount, readTexts } from './readInput'

export const fetchNftDetails: Call<'fetchNftDetails'> = async (context) => {
  const { served, chain, account } = await openAccount(context)
  const places = readTexts(context.input.nftIds).map(async (nftId) => {
    // "abc:12" gives collection "abc" and tokenId "12". Without a colon the tokenId is empty and
    // fails the digit test.
    const [collection = '', tokenId = ''] = nftId.split(':')
    const contract = (await served.readAddress(collection))?.address
    return contract && /^\d+$/.test(tokenId) ? [{ contract, tokenId }] : []
  })
  const items = (await Promise.all(places)).flat()
  return (await chain.readNfts?.({ account, items })) ?? []
}
