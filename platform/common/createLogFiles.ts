import type { AppState } from '../ports/appState'
import type { FileInfo, Files } from '../ports/files'
import { type LogFileSettings, type LogFiles, logLevels, type RollingLog } from '../ports/logFiles'
import { joinBytes } from './joinBytes'

const flushDelay = 250
/** Lines held back while the disk refuses them; what comes after is dropped. */
const maxWaiting = 20_000

type Tools = { files: Files; appState: AppState; now: () => number }

/** "2026-01-31-002.log": the names' order is the order of writing, also when the clock was set back. */
function nextName({ last, day }: { last: FileInfo | undefined; day: string }): string {
  const [lastDay, lastNumber] = last ? [last.name.slice(0, 10), Number(last.name.slice(11, -4))] : ['', 0]
  return lastDay >= day ? `${lastDay}-${String(lastNumber + 1).padStart(3, '0')}.log` : `${day}-001.log`
}

function openLog({ files, appState, now, settings }: Tools & { settings: LogFileSettings }): RollingLog {
  const { folder, level, maxFileSize, maxFiles } = settings
  const waiting: Uint8Array[] = []
  let timer: ReturnType<typeof setTimeout> | undefined
  let writing: Promise<void> = Promise.resolve()

  const list = async () =>
    (await files.list(folder)).filter((file) => /^\d{4}-\d\d-\d\d-\d+\.log$/.test(file.name))

  const takeWhatFits = (room: number) => {
    let size = 0
    const end = waiting.findIndex((line) => (size += line.length) > room)
    return end < 0 ? [...waiting] : waiting.slice(0, end)
  }

  /** The state of the folder is read each time, so a restart or a second page goes on in the same file. */
  const writeOut = async () => {
    while (waiting.length > 0) {
      const existing = await list()
      const last = existing.at(-1)
      const day = new Date(now()).toISOString().slice(0, 10)
      const fitting = last && last.name.slice(0, 10) >= day ? takeWhatFits(maxFileSize - last.size) : []
      if (last && fitting.length > 0) {
        await files.append({ path: last.path, content: joinBytes(fitting) })
        waiting.splice(0, fitting.length)
      } else {
        const first = takeWhatFits(maxFileSize)
        const lines = first.length > 0 ? first : waiting.slice(0, 1)
        await files.append({ path: `${folder}/${nextName({ last, day })}`, content: joinBytes(lines) })
        waiting.splice(0, lines.length)
        for (const old of existing.slice(0, Math.max(0, existing.length + 1 - maxFiles)))
          await files.remove(old.path)
      }
    }
  }

  const flush = () => {
    clearTimeout(timer)
    timer = undefined
    writing = writing.catch(() => undefined).then(writeOut)
    return writing
  }
  /** A log that can't be written must not disturb the app; the lines wait for the next attempt. */
  const flushQuietly = () => void flush().catch(() => undefined)

  appState.subscribe((state) => {
    if (state === 'background') flushQuietly()
  })

  return {
    list,
    flush,
    read: files.readText,
    write: ({ level: lineLevel, text }) => {
      if (logLevels.indexOf(lineLevel) < logLevels.indexOf(level) || waiting.length >= maxWaiting) return
      waiting.push(new TextEncoder().encode(`${text}\n`))
      timer ??= setTimeout(flushQuietly, flushDelay)
    },
    removeAll: async () => {
      await flush().catch(() => undefined)
      for (const file of await list()) await files.remove(file.path)
    },
  }
}

export function createLogFiles({
  files,
  appState,
  now = Date.now,
}: Omit<Tools, 'now'> & Partial<Tools>): LogFiles {
  return { open: (settings) => openLog({ files, appState, now, settings }) }
}
