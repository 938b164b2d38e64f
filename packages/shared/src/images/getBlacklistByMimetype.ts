/** The name to show for a type that can't become a still picture; nothing for the others. */
export function getBlacklistByMimetype(mimeType: string): string | undefined {
  return /^video\/([^;]+)/i.exec(mimeType)?.[1]?.toUpperCase()
}
