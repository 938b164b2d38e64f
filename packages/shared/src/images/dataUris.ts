/**
 * Tells web addresses and base64 data URIs by their beginnings, and puts the data header on or
 * takes it off.
 */
export function isHttpUri(uri: string): boolean {
  return /^https?:\/\//i.test(uri)
}

export function isBase64Uri(text: string): boolean {
  return /^data:[^,]*;base64,/i.test(text)
}

export function prefixBase64Uri(base64: string, mimeType: string): string {
  return `data:${mimeType};base64,${base64}`
}

/** Text without a header passes unchanged. */
export function stripBase64UriPrefix(uri: string): string {
  // The header holds no comma before the one that ends it, so the first is the right one.
  return isBase64Uri(uri) ? uri.slice(uri.indexOf(',') + 1) : uri
}
