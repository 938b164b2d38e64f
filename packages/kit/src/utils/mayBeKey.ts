import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { looksLikePrivateKey } from '@shared/helpers/looksLikePrivateKey'

const { serviceAccountProfile } = backgroundApiProxy

/** Some chains write their addresses as keys are written. One that nobody here knows may be a key by mistake. */
export async function mayBeKey({
  text,
  networkIds,
}: {
  text: string
  networkIds: string[]
}): Promise<boolean> {
  const address = text.trim()
  if (!looksLikePrivateKey(address)) return false
  const owners = await Promise.all(
    networkIds.map((networkId) =>
      serviceAccountProfile.queryAddress({
        networkId,
        address,
        skipValidateAddress: true,
        enableAddressBook: true,
        enableWalletName: true,
      }),
    ),
  )
  return !owners.some(({ walletAccountId, addressBookId }) => walletAccountId ?? addressBookId)
}
