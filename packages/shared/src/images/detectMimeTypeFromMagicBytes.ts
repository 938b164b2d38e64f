/** The first bytes of each file type as they look in base64. The first test that holds decides. */
const signatures: [mimeType: string, test: (start: string) => boolean][] = [
  ['image/jpeg', (start) => start.startsWith('/9j/')],
  ['image/png', (start) => start.startsWith('iVBORw0KGgo')],
  ['image/gif', (start) => start.startsWith('R0lGOD')],
  // The name "WEBP" stands at the eighth byte of a file, where base64 writes it the second way.
  ['image/webp', (start) => start.includes('UklGR') && /V0VCUA|XRUJQ/.test(start)],
  ['image/svg+xml', (start) => start.startsWith('PD94bWw') || /PHN2Zw|c3ZnI/.test(start)],
  ['image/bmp', (start) => start.startsWith('Qk')],
  ['video/mp4', (start) => /ZnR5cA|bW9vdg/.test(start)],
  ['video/webm', (start) => start.startsWith('GkXfo')],
]

/** Tells a file's type by its content, whatever its name says. */
export function detectMimeTypeFromMagicBytes(base64: string): string | null {
  const start = base64.slice(0, 32)
  return signatures.find(([, test]) => test(start))?.[0] ?? null
}
