import { useEffect, useId, useRef, useState, type ReactNode } from 'react'
import { describeFailure } from './connection/describeFailure'

type Answer = { tone: 'waiting' | 'good' | 'bad'; text: string }

type StepProps = {
  title: string
  note: string
  /** What the button says. */
  action: string
  /** Gives what came of it, in plain words; `tell` says how far it is. */
  ask: (tell: (progress: string) => void) => Promise<string>
  children?: ReactNode
}

/** One thing to ask of the wallet, and what it answered. */
export function Step({ title, note, action, ask, children }: StepProps) {
  const titleId = useId()
  const [answer, setAnswer] = useState<Answer>()
  const isWaiting = answer?.tone === 'waiting'
  const shown = useRef<HTMLParagraphElement>(null)
  useEffect(() => {
    if (answer) shown.current?.scrollIntoView({ block: 'nearest' })
  }, [answer])

  const run = async () => {
    const tell = (text: string) => setAnswer({ tone: 'waiting', text })
    tell('Waiting for your wallet…')
    try {
      setAnswer({ tone: 'good', text: await ask(tell) })
    } catch (error) {
      setAnswer({ tone: 'bad', text: describeFailure(error) })
    }
  }
  return (
    <section className="card" aria-labelledby={titleId}>
      <h2 id={titleId}>{title}</h2>
      <p className="note">{note}</p>
      {children}
      <button type="button" className="main" disabled={isWaiting} onClick={() => void run()}>
        {action}
      </button>
      <p ref={shown} role="status" className={`answer ${answer?.tone ?? ''}`}>
        {answer?.text}
      </p>
    </section>
  )
}
