const outsideSchemes = ['http:', 'https:', 'mailto:', 'tel:']
const ownSchemes = ['kelvra-wallet:', 'wc:']

type OpenableLink = { kind: 'outside' | 'own'; url: string }

/** Nothing for any other scheme: a `javascript:` link would run inside the wallet. */
export function openableLink(url: string): OpenableLink | undefined {
  // The parser drops the blanks and line ends that would hide a scheme from a comparison of texts.
  if (!URL.canParse(url)) return undefined
  const parsed = new URL(url)
  if (outsideSchemes.includes(parsed.protocol)) return { kind: 'outside', url: parsed.href }
  return ownSchemes.includes(parsed.protocol) ? { kind: 'own', url: url.trim() } : undefined
}
