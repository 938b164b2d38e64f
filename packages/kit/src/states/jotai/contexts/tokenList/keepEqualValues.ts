import type { AccountTokenMap, AccountTokenValue } from '@shared/types/serverToken'

function isEqual(a: AccountTokenValue, b: AccountTokenValue): boolean {
  const fields = Object.entries(b)
  return (
    fields.length === Object.keys(a).length &&
    fields.every(([field, value]) => Reflect.get(a, field) === value)
  )
}

/** Entries that say the same stay the same object, so that their rows don't render again. */
export const keepEqualValues = ({
  previous,
  next,
}: {
  previous: AccountTokenMap
  next: AccountTokenMap
}): AccountTokenMap =>
  Object.fromEntries(
    Object.entries(next).map(([$key, value]) => {
      const known = previous[$key]
      return [$key, known && isEqual(known, value) ? known : value]
    }),
  )
