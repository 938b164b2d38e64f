/** A provider's logo, with a lock where it needs an approval first. */
export function SwapProviderIcon(_props: { providerLogo?: string; lock?: boolean }) {
  return null
}
