import { ServerError } from '../services/ServerError'

/** Nobody knows what became of a call: it may have reached the node. */
export class NodeSilent extends ServerError {
  constructor() {
    super({ code: 502, message: 'The network does not answer. Try again in a moment.' })
  }
}
