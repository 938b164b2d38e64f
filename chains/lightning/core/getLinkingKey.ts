import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import type { EncryptedCredential } from '@secret/index'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getAccountPrivateKeys } from '../../base/core/getAccountPrivateKeys'

const root = "m/138'"
const hardened = 0x80000000

type Service = { hashingKey: Uint8Array; domain: string }

/** Each service sees a key of its own, which lies there below the root. By LUD-05. */
export function listLinkingIndexes({ hashingKey, domain }: Service): number[] {
  const bytes = hmac(sha256, hashingKey, bytesHelpers.utf8ToBytes(domain))
  const view = new DataView(bytes.buffer, bytes.byteOffset)
  return [0, 4, 8, 12].map((at) => view.getUint32(at))
}

export function getLinkingPath(service: Service): string {
  const segments = listLinkingIndexes(service).map((index) =>
    index < hardened ? `${index}` : `${index - hardened}'`,
  )
  return [root, ...segments].join('/')
}

/** As hex. */
export async function getLinkingKey({
  domain,
  ...secret
}: {
  domain: string
  hdCredential: EncryptedCredential
  password: string
}): Promise<string> {
  const readKey = async (path: string) => {
    const { password, hdCredential: hd } = secret
    const account = { path, address: '' }
    const keys = await getAccountPrivateKeys({
      curveName: 'secp256k1',
      password,
      credentials: { hd },
      account,
    })
    return checkIsDefined(keys[path])
  }
  const hashingKey = bytesHelpers.hexToBytes(await readKey(`${root}/0`))
  return readKey(getLinkingPath({ hashingKey, domain }))
}
