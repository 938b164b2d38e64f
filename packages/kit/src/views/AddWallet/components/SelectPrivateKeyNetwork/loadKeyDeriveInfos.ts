import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { pageSecrets, type SelectPrivateKeyNetworkParams } from '@shared/routes'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'

/**
 * The address types that a key has on the network; nothing where it has all. At an address of another type, coins arrive
 * that no other wallet with this key finds.
 */
export async function loadKeyDeriveInfos({
  params,
  networkId,
}: {
  params: SelectPrivateKeyNetworkParams
  networkId: string
}): Promise<AccountDeriveInfo[] | undefined> {
  if (params.importType === 'address') return undefined
  const isPrivate = params.importType === 'privateKey'
  const { deriveInfoItems } = await backgroundApiProxy.serviceAccount.validateGeneralInputOfImporting({
    networkId,
    input: (isPrivate ? pageSecrets.read(params.inputHandle) : params.input) ?? '',
    validateXpub: !isPrivate,
    validateXprvt: isPrivate,
  })
  return deriveInfoItems
}
