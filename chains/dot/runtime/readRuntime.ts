import { getDynamicBuilder, getLookupFn } from '@polkadot-api/metadata-builders'
import type { LookupEntry } from '@polkadot-api/metadata-builders'
import { decAnyMetadata, unifyMetadata } from '@polkadot-api/substrate-bindings'
import type { Codec } from '@polkadot-api/substrate-bindings'
import { KelvraLocalError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'

/** A part of a transaction beside its call: what is written into it, and what only its signature covers. */
export type Extension = { identifier: string; value: LookupEntry; signed: LookupEntry }

export type Runtime = ReturnType<typeof readRuntime>

/** By a call's names: its arguments. */
const listArguments = (calls: LookupEntry): Map<string, Record<string, LookupEntry>> => {
  const found = new Map<string, Record<string, LookupEntry>>()
  if (calls.type !== 'enum') return found
  for (const [pallet, entry] of Object.entries(calls.value)) {
    const variants = entry.type === 'lookupEntry' && entry.value.type === 'enum' ? entry.value.value : {}
    for (const [name, args] of Object.entries(variants)) {
      if (args.type === 'struct') found.set(`${pallet}.${name}`, args.value)
    }
  }
  return found
}

/**
 * How a network writes its calls, transactions and storage, by its own description (the metadata, as hex). That has
 * several hundred KB, so each is read once.
 */
export const readRuntime = memoize(
  (metadata: string) => {
    const lookup = getLookupFn(unifyMetadata(decAnyMetadata(metadata)))
    const builder = getDynamicBuilder(lookup)
    if (lookup.call === null) throw new KelvraLocalError('The network doesn’t describe its calls')
    const argumentsByCall = listArguments(lookup(lookup.call))
    const [extensions = []] = Object.values(lookup.metadata.extrinsic.extensionsByVersion)
    const call: Codec<unknown> = builder.buildDefinition(lookup.call)
    const recipient = argumentsByCall.get('Balances.transfer_keep_alive')?.dest
    if (!recipient) throw new KelvraLocalError('The network has no payments that this wallet knows')
    const address: Codec<unknown> = builder.buildDefinition(recipient.id)
    return {
      call,
      /** Some networks have several kinds of addresses, and write in front which it is. */
      address: { codec: address, isTagged: recipient.type === 'enum' },
      extensions: extensions.map(({ identifier, type, additionalSigned }): Extension => ({
        identifier,
        value: lookup(type),
        signed: lookup(additionalSigned),
      })),
      /** Nothing where the network has no such call. */
      getArguments: (name: string) => argumentsByCall.get(name),
      getCodec: ({ id }: LookupEntry): Codec<unknown> => builder.buildDefinition(id),
      readConstant(pallet: string, name: string): unknown {
        const constants = lookup.metadata.pallets.find((candidate) => candidate.name === pallet)?.constants
        const constant = constants?.find((candidate) => candidate.name === name)
        return constant && builder.buildConstant(pallet, name).dec(constant.value)
      },
      getStorage(pallet: string, entry: string) {
        const { keys, value } = builder.buildStorage(pallet, entry)
        const codec: Codec<unknown> = value
        return { writeKey: (...args: unknown[]): string => keys.enc(...args), readKey: keys.dec, codec }
      },
    }
  },
  { max: 4, key: (metadata) => metadata },
)
