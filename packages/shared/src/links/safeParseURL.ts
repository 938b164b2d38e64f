export function safeParseURL(url: string): URL | undefined {
  return URL.canParse(url) ? new URL(url) : undefined
}
