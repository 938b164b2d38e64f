/** A server's figure, which may be missing or unreadable. */
export function safeNumber(value: string | number | null | undefined, fallback = 0): number {
  const number = Number(value || fallback)
  return Number.isFinite(number) ? number : fallback
}
