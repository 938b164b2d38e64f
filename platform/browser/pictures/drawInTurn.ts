import type { DrawingAnswer, DrawingQuestion, Drawn } from './messages'
import { startWorker } from './startWorker'

/**
 * For each try, as nothing in a drawing tells how long it takes: the machine may have been busy, or the page put aside. The
 * last one is for those that really take longer.
 */
const limitsMs = [1000, 1000, 4000]
/** At a time: the way to a worker and back takes longer than most drawings. */
const mostHandedOver = 4
/** What a worker has taken of the memory comes back with its end. */
const idleMs = 10_000

/** What takes for ever or all memory can't, either. */
export class CannotBeDrawn extends Error {}

type Job = {
  question: DrawingQuestion
  isWanted: () => boolean
  attempt: number
  resolve: (drawn: Drawn | undefined) => void
  reject: (error: unknown) => void
}

const waiting: Job[][] = limitsMs.map(() => [])

/** Has a worker of its own. */
const createLane = (attempts: number) => {
  let worker: Worker | undefined
  let isStarting = false
  /** The first one is being drawn. */
  let handedOver: Job[] = []
  let watched: Job | undefined
  let timer: ReturnType<typeof setTimeout> | undefined

  const findNext = (): Job | undefined => {
    // Nothing waits behind what has taken too long before.
    if (handedOver.length >= mostHandedOver || handedOver.at(-1)?.attempt) return undefined
    const job = waiting
      .slice(0, attempts)
      .find(({ length }) => length > 0)
      ?.shift()
    if (!job || job.isWanted()) return job
    job.resolve(undefined)
    return findNext()
  }
  const end = () => {
    worker?.terminate()
    worker = undefined
    for (const job of handedOver.toReversed()) waiting[job.attempt].unshift(job)
    handedOver = []
  }
  const giveUp = () => {
    const job = handedOver.shift()
    end()
    if (job) wait({ ...job, attempt: job.attempt + 1 })
  }
  const watch = () => {
    const [first] = handedOver
    if (first && first === watched) return
    watched = first
    clearTimeout(timer)
    timer = first ? setTimeout(giveUp, limitsMs[first.attempt]) : setTimeout(end, idleMs)
  }
  const hear = ({ currentTarget, data: { drawn, isBroken } }: MessageEvent<DrawingAnswer>) => {
    // The answers of one that was ended would go to others' questions.
    if (currentTarget !== worker) return
    const job = handedOver.shift()
    if (drawn) job?.resolve(drawn)
    else job?.reject(new CannotBeDrawn('No drawing that can be shown'))
    if (isBroken) end()
    void goOn()
  }
  const goOn = async () => {
    if (isStarting) return
    for (let job = findNext(); job; job = findNext()) {
      try {
        isStarting = true
        worker ??= await startWorker(hear)
        worker.postMessage(job.question)
        handedOver.push(job)
      } catch (error) {
        job.reject(error)
      }
      isStarting = false
    }
    watch()
  }
  return goOn
}

/** However many drawings never end, one lane has no last tries to wait for. */
const lanes = [createLane(limitsMs.length - 1), createLane(limitsMs.length)]

const wait = (job: Job) => {
  if (job.attempt < limitsMs.length) waiting[job.attempt].push(job)
  else job.reject(new CannotBeDrawn('The drawing takes too long'))
  for (const goOn of lanes) void goOn()
}

/** A stranger's drawing as a picture. The page goes on meanwhile, however long it takes. */
export const drawInTurn = (
  question: DrawingQuestion,
  isWanted: () => boolean = () => true,
): Promise<Drawn | undefined> =>
  new Promise((resolve, reject) => wait({ question, isWanted, attempt: 0, resolve, reject }))
