import type { UpdateOffer } from '@shared/types/updateOffer'

const types: Record<keyof UpdateOffer, 'string' | 'number' | 'object'> = {
  version: 'string',
  jsBundleVersion: 'string',
  jsBundle: 'object',
  downloadUrl: 'string',
  fileSize: 'number',
  summary: 'string',
  updateStrategy: 'string',
}

/** Drops what no offer has. It would be stored, and stay in the way of every later check. */
export function readUpdateOffer(answer: UpdateOffer | null): UpdateOffer {
  const known = new Map<string, string>(Object.entries(types))
  return Object.fromEntries(
    Object.entries(answer ?? {}).filter(([name, value]) => typeof value === known.get(name)),
  )
}
