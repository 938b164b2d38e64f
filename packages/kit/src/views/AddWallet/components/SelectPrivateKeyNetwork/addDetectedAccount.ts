/*
 * Stores one detected choice as an account through the background service. The import type in the
 * params decides the call: a private key is read through its handle and imported, while a public
 * key or an address is added as a watching account.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { KelvraLocalError } from '@shared/errors'
import { pageSecrets, type SelectPrivateKeyNetworkParams } from '@shared/routes'

export type DetectedAccountChoice = { networkId: string; deriveType?: string; name: string }

/** Adds the account of a key or an address to the wallet of its kind. */
export async function addDetectedAccount({
  params,
  networkId,
  deriveType,
  name,
}: DetectedAccountChoice & { params: SelectPrivateKeyNetworkParams }) {
  const { serviceAccount } = backgroundApiProxy
  // Shared by all three calls, so that each asks the service to check for a duplicate name.
  const account = { networkId, name, shouldCheckDuplicateName: true }
  switch (params.importType) {
    case 'privateKey': {
      // The params carry a handle instead of the key itself. The read can come back empty, and the
      // throw then stops before the service is called.
      const input = pageSecrets.read(params.inputHandle)
      if (!input) throw new KelvraLocalError('The private key is gone')
      return serviceAccount.addImportedAccount({ ...account, deriveType, input })
    }
    case 'publicKey':
      return serviceAccount.addWatchingAccount({ ...account, deriveType, input: params.input })
    default:
      // An address already has its type, so a deriveType in the choice isn't passed on here.
      return serviceAccount.addWatchingAccount({ ...account, input: params.input })
  }
}
