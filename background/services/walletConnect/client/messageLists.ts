import { readFields } from '@shared/helpers/readFields'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'

/** What stands under a name never changes, so that each part is written once. */
type Parts = (readonly [name: string, part: unknown])[]

type MessageList = {
  split: (list: unknown) => Parts
  /** By their names, as they are stored. */
  join: (parts: unknown[]) => unknown
}

const hashesOnPage = 50

const listTopics = (list: unknown) =>
  Object.entries(readFields(list)).map(([topic, messages]) => ({ topic, messages: readFields(messages) }))

/** In their order: pages are counted from the oldest message on, and a name has to go on standing for the same ones. */
const joinTopics = (parts: unknown[]) => {
  const topics: Record<string, object> = {}
  const sorted = parts.map(readFields).toSorted((a, b) => Number(a.place) - Number(b.place))
  for (const { topic, messages } of sorted) Object.assign((topics[String(topic)] ??= {}), messages)
  return topics
}

const listRecords = (list: unknown) => (Array.isArray(list) ? list.map(readFields) : [])
const joinRecords = (records: unknown[]) => records

/**
 * The lists of the client that have something of each message, by their names. It hands them over whole each time, and a
 * site may send thousands of messages, or large ones.
 */
export const messageLists: Record<string, MessageList | undefined> = {
  // Only tells which have come before. Their hashes do for that.
  messages: {
    split: (list) =>
      listTopics(list).flatMap(({ topic, messages }) =>
        splitIntoChunks({ items: Object.keys(messages), size: hashesOnPage }).map((hashes, place) => [
          `${topic}/${place}/${hashes.length}`,
          { topic, place, messages: Object.fromEntries(hashes.map((hash) => [hash, ''])) },
        ]),
      ),
    join: joinTopics,
  },
  // Those that nobody has looked at yet.
  messages_withoutClientAck: {
    split: (list) =>
      listTopics(list).flatMap(({ topic, messages }) =>
        Object.entries(messages).map(([hash, text], place) => [
          `${topic}/${hash}`,
          { topic, place, messages: { [hash]: text } },
        ]),
      ),
    join: joinTopics,
  },
  history: {
    split: (list) =>
      listRecords(list)
        // Nobody asks again what a site was answered.
        .filter(({ request, response }) => !response || readFields(request).method !== 'wc_sessionRequest')
        .map((record) => [`${String(record.id)}${record.response ? '/answered' : ''}`, record]),
    join: joinRecords,
  },
  // What sites wait for. Their ids begin with the time.
  request: {
    split: (list) => listRecords(list).map((record) => [String(record.id), record]),
    join: joinRecords,
  },
}
