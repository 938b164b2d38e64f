import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { ModelName, Versions } from './models'

const { bytesToHex, utf8ToBytes } = bytesHelpers

/** What a device tells of a firmware that it runs, and its maker of one that it has published. */
export const describeBuild = (
  model: ModelName,
  part: keyof Versions,
  version: string,
  isBitcoinOnly = false,
) => ({
  buildId: 'simulated',
  hash: bytesToHex(sha256(utf8ToBytes(`${model} ${part} ${version}${isBitcoinOnly ? ' Bitcoin' : ''}`))),
})
