import type { BackgroundApi } from '@background/api/BackgroundApi'
import { isSameAddress } from '@shared/networks/foldAddressCase'

/** Where the user last paid a name, if that was elsewhere: whoever answers for names can put a thief's address there. */
export async function findFormerAddress({
  backgroundApi,
  address,
  ...query
}: {
  backgroundApi: BackgroundApi
  networkId: string
  name: string
  /** For which it stands now. */
  address: string
}): Promise<string | undefined> {
  const paid = await backgroundApi.simpleDb.recentRecipients.findAddressOfName(query)
  return paid && !isSameAddress({ ...query, address, other: paid }) ? paid : undefined
}
