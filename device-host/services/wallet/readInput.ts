/*
 * Reads the common fields of wallet calls and turns them into chains and accounts. openAccount is
 * the strict way: findChain throws a 404 for an unknown network, and a bad address is refused with
 * a 400. readOwners is the lenient way for lists and drops what it can't serve. Both rely on
 * readAccount, which leaves that choice to its caller by returning undefined.
 */
import type { ServedChain } from '../../chains/gatherChains'
import type { ChainAccount, RunningChain } from '../../chains/LocalChain'
import { readFields } from '../../readFields'
import { ServerError } from '../ServerError'

type Input = Record<string, unknown>

/**
 * Returning never lets it stand after "??", where the type of the value then loses its undefined.
 */
export const refuse = (message: string): never => {
  throw new ServerError({ code: 400, message })
}

export const findChain = ({ input, chains }: { input: Input; chains: ServedChain[] }): ServedChain => {
  const chain = chains.find(({ network }) => network.id === input.networkId)
  if (chain) return chain
  throw new ServerError({ code: 404, message: `This server knows no network ${String(input.networkId)}` })
}

/** As the chain writes it; nothing for what is no address there. */
export const readAddress = async ({
  chain,
  value,
}: {
  chain: ServedChain
  value: unknown
}): Promise<string | undefined> =>
  typeof value === 'string' ? (await chain.readAddress(value))?.address : undefined

export const readAccount = async ({
  chain,
  input: { accountAddress, xpub },
}: {
  chain: ServedChain
  input: Input
}): Promise<ChainAccount | undefined> => {
  const address = await readAddress({ chain, value: accountAddress })
  if (!address) return undefined
  // A missing or empty xpub spreads to nothing, so the key is absent rather than undefined.
  return { address, ...(typeof xpub === 'string' && xpub && { xpub }) }
}

/** The running chain and the account that a call is about. */
export const openAccount = async ({
  input,
  chains,
}: {
  input: Input
  chains: ServedChain[]
}): Promise<{ served: ServedChain; chain: RunningChain; account: ChainAccount }> => {
  const served = findChain({ input, chains })
  const account = (await readAccount({ chain: served, input })) ?? refuse('accountAddress must be an address')
  // The chain is opened last, so a bad address is refused without starting it.
  return { served, chain: await served.open(), account }
}

/** Of several accounts, each with its network. Those on networks that others serve are left out. */
export const readOwners = async ({
  inputs,
  chains,
}: {
  inputs: unknown[]
  chains: ServedChain[]
}): Promise<{ served: ServedChain; account: ChainAccount }[]> => {
  // Each entry becomes a list of one or none; flat removes the empty ones and keeps the order of
  // the request.
  const owners = inputs.map(readFields).map(async (fields) => {
    const served = chains.find(({ network }) => network.id === fields.networkId)
    const account = served && (await readAccount({ chain: served, input: fields }))
    return served && account ? [{ served, account }] : []
  })
  return (await Promise.all(owners)).flat()
}

/**
 * Anything but a list counts as empty, and items that aren't texts are dropped without an error.
 */
export const readTexts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((item) => typeof item === 'string') : []
