import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { memoize } from '@shared/helpers/memoize'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { getAddressFromXpub } from '../sdk/getAddressFromXpub'

/** One of an account's addresses, by the account's extended public key. Accounts are read all the time. */
export const deriveAddress = memoize(
  ({
    impl,
    xpub,
    relPath,
    addressEncoding,
  }: {
    impl: string
    xpub: string
    relPath: string
    addressEncoding: EAddressEncodings | undefined
  }): string => {
    const network = getBtcForkNetwork(impl)
    const { addresses } = getAddressFromXpub({ network, xpub, relativePaths: [relPath], addressEncoding })
    return addresses[relPath] ?? ''
  },
  { max: 1000, key: (address) => Object.values(address).join() },
)
