/*
 * Tells what NFTs an account has and what they are, from the server or from lists stored before. A
 * fetched page can be handed on to `updateAccountLocalNFTs`, gathers in `listCache` and is stored
 * after three quiet seconds. `getAccountLocalNFTs` reads only what is stored, so it doesn't see a
 * list that still waits there. Single NFTs take a way of their own, through a lookup that
 * remembers its answers.
 */
import type { DBAccount } from '@shared/types/dbAccount'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountNft, NftDetails, ServerNft } from '@shared/types/nftDetails'
import { AbortGroup } from '../../api/AbortGroup'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { getApiAccount } from '../account/queries/getApiAccount'
import { createNftListCache } from './createNftListCache'
import { fetchAccountNFTs } from './fetchAccountNFTs'
import type { AccountNftsQuery } from './fetchAccountNFTs'
import { fetchNFTDetails } from './fetchNFTDetails'
import { uploadNFTImageToDevice } from './uploadNFTImageToDevice'

type OfAccount = { accountId: string; networkId: string; dbAccount?: DBAccount }
type NftQuery = { accountId: string; networkId: string; collectionAddress: string; nftId: string }

/** What NFTs accounts have, and what those are. */
export class ServiceNFT extends ServiceBase {
  private readonly listRequests = new AbortGroup()

  /**
   * The cache starts `write` without waiting for it, so nobody would handle a rejection. Hence the
   * wrapper.
   */
  private readonly listCache = createNftListCache({
    write: (lists) =>
      runAndLogFailure('NFT lists could not be stored', () =>
        this.backgroundApi.simpleDb.localNFTs.updateAccountNFTsByCache(lists),
      ),
    quietMs: getTimeDurationMs({ seconds: 3 }),
  })

  /** Every entry of a history that moves an NFT asks for it. */
  private readonly findNFT = memoize(
    async ({ nftId: itemId, collectionAddress, ...account }: NftQuery): Promise<NftDetails | undefined> =>
      (await this.fetchNFTDetails({ ...account, nfts: [{ collectionAddress, itemId }] }))[0],
    { max: 10, maxAge: getTimeDurationMs({ minute: 5 }) },
  )

  @backgroundMethod()
  fetchAccountNFTs(query: AccountNftsQuery): Promise<{ data: AccountNft[]; next: string }> {
    const { backgroundApi } = this
    // `backgroundApi` and `signal` come after the query, so that nothing in it can replace them.
    return this.listRequests.run((signal) => fetchAccountNFTs({ ...query, backgroundApi, signal }))
  }

  /** Of all accounts. The requests reject. */
  @backgroundMethod()
  async abortFetchAccountNFTs(): Promise<void> {
    this.listRequests.abort()
  }

  fetchNFTDetails = this.forScreens(fetchNFTDetails)

  /** Nothing when nobody knows it, or can be asked. */
  @backgroundMethod()
  async getNFT({
    accountId,
    networkId,
    collectionAddress,
    nftId,
  }: NftQuery): Promise<NftDetails | undefined> {
    // Only these four fields reach the lookup, whatever else the caller's object carries.
    const query = { accountId, networkId, collectionAddress, nftId }
    // Caught out here, so that the remembering function sees the rejection itself and not a
    // successful `undefined`.
    const nft = await this.findNFT(query).catch(() => undefined)
    // Callers can share one remembered answer, so each gets a copy and may set fields on it. The
    // copy is one level deep: `metadata` is still shared.
    return nft && { ...nft }
  }

  /** For the next time the account is shown. */
  @backgroundMethod()
  async updateAccountLocalNFTs({ nfts, ...query }: OfAccount & { nfts: ServerNft[] }): Promise<void> {
    const account = await getApiAccount({ ...query, backgroundApi: this.backgroundApi })
    // This only collects the list. The method resolves before anything is stored.
    this.listCache.add({ account, nfts })
  }

  /** What the home screen showed of an account last. */
  @backgroundMethod()
  async getAccountLocalNFTs({ accountId, networkId, dbAccount }: OfAccount): Promise<AccountNft[]> {
    const { backgroundApi } = this
    const account = await getApiAccount({ backgroundApi, accountId, networkId, dbAccount })
    const nfts = await backgroundApi.simpleDb.localNFTs.getAccountNFTs(account)
    // The ids are those of the caller, since another account with the same address can find the
    // same stored list.
    return nfts.map((nft) => ({ ...nft, accountId, networkId }))
  }

  uploadNFTImageToDevice = this.forScreens(uploadNFTImageToDevice)
}
