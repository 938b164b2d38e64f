/*
 * Works out what the signing page shows for a Nostr request: its type, its title and its labelled
 * parts. The property that a request carries decides, tested in the order event, sigHash,
 * plaintext, with decryption as what is left. answerNostrRequest tests the same properties in the
 * same order, so the two must change together, or the page would describe something other than
 * what is done.
 */
import { bech32 } from '@scure/base'
import { ENostrSignType } from '@shared/enums/nostrSignType'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { NostrRequest } from '@shared/types/nostrPageQuery'
import { describeEvent } from './describeEvent'

/**
 * The page uses a part's label as its React key, so two parts of one description mustn't share a
 * label.
 */
type RequestDescription = {
  type: ENostrSignType
  title: ETranslations
  /** All that the site gets done, part by part. */
  parts: { label: ETranslations; text: string }[]
}

/** As people know it. */
const writeKey = (pubkey: string): string =>
  bech32.encodeFromBytes('npub', bytesHelpers.hexToBytes(pubkey.toLowerCase()))

export function describeRequest(request: NostrRequest): RequestDescription {
  if ('event' in request) {
    const { kind, created_at, tags, content } = request.event
    // One line for each field or tag. JSON escapes line breaks inside a tag, so a tag can't look
    // like two lines.
    const rest = [`kind: ${kind}`, `created_at: ${created_at}`, ...tags.map((tag) => JSON.stringify(tag))]
    return {
      type: ENostrSignType.signEvent,
      title: describeEvent(kind),
      parts: [
        ...(content ? [{ label: ETranslations.message_signing_message, text: content }] : []),
        { label: ETranslations.global_details, text: rest.join('\n') },
      ],
    }
  }
  if ('sigHash' in request) {
    return {
      type: ENostrSignType.signSchnorr,
      title: ETranslations.dapp_nostr_hash,
      parts: [{ label: ETranslations.global_details, text: request.sigHash }],
    }
  }
  if ('plaintext' in request) {
    return {
      type: ENostrSignType.encrypt,
      title: ETranslations.dapp_nostr_encrypt,
      parts: [
        { label: ETranslations.global_to, text: writeKey(request.pubkey) },
        { label: ETranslations.message_signing_message, text: request.plaintext },
      ],
    }
  }
  return {
    type: ENostrSignType.decrypt,
    title: ETranslations.dapp_nostr_decrypt,
    parts: [
      { label: ETranslations.global_from, text: writeKey(request.pubkey) },
      { label: ETranslations.global_details, text: request.ciphertext },
    ],
  }
}
