import { callServer, callServerForFile, callServerRaw } from '@shared/request/callServer'
import { getGlobalAtom, getGlobalAtomStates } from '../states/globalAtoms'
import { jotaiInit } from '../states/jotaiInit'
import { backgroundMethod } from './backgroundMethod'
import { bindRequestHooks } from './bindRequestHooks'
import { bindThis } from './bindThis'

// Before any service can send a request.
bindRequestHooks()

/** The background's own operations, reached by screens under no service name. */
export class BackgroundApiBase {
  /** The only way from the background to our own servers. */
  callServer = callServer
  callServerRaw = callServerRaw
  callServerForFile = callServerForFile

  constructor() {
    void jotaiInit()
  }

  @backgroundMethod()
  getAtomStates(): Promise<{ states: Record<string, unknown> }> {
    return getGlobalAtomStates()
  }

  @bindThis()
  @backgroundMethod()
  setAtomValue(name: string, payload: unknown): Promise<void> {
    return getGlobalAtom(name).set(payload)
  }
}
