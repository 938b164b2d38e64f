import { readFields } from '@shared/helpers/readFields'
import { safeParseURL } from '@shared/links/safeParseURL'
import { readOrRefuse } from '../readOrRefuse'

/** In the order in which the message has them. */
const lines = {
  uri: 'URI',
  version: 'Version',
  nonce: 'Nonce',
  issuedAt: 'Issued At',
  expirationTime: 'Expiration Time',
  notBefore: 'Not Before',
  requestId: 'Request ID',
  chainId: 'Chain ID',
} as const

type SignIn = Partial<Record<keyof typeof lines | 'statement', string>> & {
  domain: string
  address: string
  resources?: string[]
}

/** A line feed would let a site write the next line, too. */
function readLine(value: unknown): string | undefined {
  if (value == null) return undefined
  if (typeof value === 'string' && !/[\r\n]/.test(value)) return value
  throw new Error('A field of the sign-in can’t be read')
}

/** A log-in to the site itself. Signed for another one, it would open the user's account there. */
export function readSignIn({
  input,
  origin,
  address,
  chainId,
}: {
  input: unknown
  origin: string
  address: string
  chainId: string
}): SignIn {
  return readOrRefuse(() => {
    const given = readFields(input)
    const names = ['domain', 'address', 'statement', ...Object.keys(lines)]
    const texts = Object.fromEntries(
      names.map((name) => [name, readLine(given[name])]).filter(([, text]) => text !== undefined),
    )
    const { resources } = given
    const signIn: SignIn = {
      domain: origin,
      uri: origin,
      address,
      version: '1.0.0',
      chainId,
      ...texts,
      ...(Array.isArray(resources) && { resources: resources.map((item) => readLine(item) ?? '') }),
    }
    const { domain, uri = '' } = signIn
    if (![origin, safeParseURL(origin)?.host].includes(domain) || safeParseURL(uri)?.origin !== origin) {
      throw new Error('A site can only ask for a sign-in to itself')
    }
    return signIn
  })
}

/** The text by which Aptos's own libraries know a sign-in. */
export function writeSignIn({ domain, address, statement, resources, ...fields }: SignIn): string {
  const names = Object.keys(lines) as (keyof typeof lines)[]
  const body = names.flatMap((name) => (fields[name] ? [`${lines[name]}: ${fields[name]}`] : []))
  return [
    `${domain} wants you to sign in with your Aptos account:\n${address}`,
    ...(statement ? [statement] : []),
    [...body, ...(resources ? ['Resources:', ...resources.map((item) => `- ${item}`)] : [])].join('\n'),
  ].join('\n\n')
}
