/** The price at which the order fills, how long it waits, and whether it may fill in parts. */
export function LimitOrderSettings() {
  return null
}
