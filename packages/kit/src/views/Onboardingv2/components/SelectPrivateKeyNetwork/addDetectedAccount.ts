/*
 * Sends a private key to the imported accounts and the other kinds to the watched ones, with the
 * same options for each.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { KelvraLocalError } from '@shared/errors'
import { pageSecrets, type SelectPrivateKeyNetworkParams } from '@shared/routes'

type Choice = { networkId: string; deriveType?: string; name: string }

/** Adds the account of a key or an address to the wallet of its kind. */
export function addDetectedAccount({
  params,
  ...choice
}: Choice & { params: SelectPrivateKeyNetworkParams }) {
  const { serviceAccount } = backgroundApiProxy
  const options = { ...choice, shouldCheckDuplicateName: true }
  switch (params.importType) {
    case 'privateKey': {
      const input = pageSecrets.read(params.inputHandle)
      // Route params carry only a handle to the key, and it may no longer lead to anything. The
      // throw reaches the caller's try block.
      if (!input) throw new KelvraLocalError('The private key is gone')
      return serviceAccount.addImportedAccount({ ...options, input })
    }
    case 'publicKey':
      return serviceAccount.addWatchingAccount({ ...options, input: params.input })
    default:
      // Comes after the spread on purpose: an address has no derivation to choose, so this
      // overrides any type in the options.
      return serviceAccount.addWatchingAccount({ ...options, deriveType: undefined, input: params.input })
  }
}
