/*
 * Puts a spy in place of `callServer` that looks up each call by its name in the test's answers,
 * and returns the spy so that a test can inspect the calls or restore it.
 */
import { vi } from 'vitest'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import type { BackgroundApi } from '../api/BackgroundApi'

type Answers = {
  [Name in ServerCallName]?: (request: ServerRequest<Name>) => ServerReply<Name> | Promise<ServerReply<Name>>
}

/** Our own servers answer what a test says, and nothing else. */
export function answerServerCalls(backgroundApi: BackgroundApi, answers: Answers) {
  const callServer: BackgroundApi['callServer'] = async (name, request) => {
    const answer = answers[name]
    // An answer left out rejects the caller's promise, so an unexpected call shows up by name.
    if (!answer) throw new Error(`The test has no answer to ${name}`)
    return answer(request)
  }
  return vi.spyOn(backgroundApi, 'callServer').mockImplementation(callServer)
}
