/** What tells an account's own records from others'. A function that fails has nothing to give. */
export async function buildAccountXpubOrAddress({
  getAccountXpubFn,
  getAccountAddressFn,
  addressToLowerCase = true,
}: {
  getAccountXpubFn: () => Promise<string | undefined>
  getAccountAddressFn: () => Promise<string | undefined>
  addressToLowerCase?: boolean
}): Promise<string | null> {
  const xpub = await getAccountXpubFn().catch(() => undefined)
  if (xpub) return xpub
  const address = await getAccountAddressFn().catch(() => undefined)
  if (!address) return null
  return addressToLowerCase ? address.toLowerCase() : address
}
