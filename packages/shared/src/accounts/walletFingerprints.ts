import { SEPERATOR } from '@shared/constants/idSeparator'

// A full fingerprint adds the first Taproot account's public key to the root fingerprint,
// whose four bytes alone can be equal for two wallets.

export const buildFullXfp = ({ xfp, firstTaprootXpub }: { xfp: string; firstTaprootXpub: string }): string =>
  xfp + SEPERATOR + firstTaprootXpub

export const getShortXfp = ({ xfp }: { xfp: string }): string => xfp.split(SEPERATOR)[0] ?? ''

export const isValidWalletXfp = ({ xfp = '' }: { xfp?: string }): boolean => {
  const [short, firstTaprootXpub] = xfp.split(SEPERATOR)
  return Boolean(short && firstTaprootXpub)
}
