/** As the client's own forms are. */
export type Form<Message> = {
  readonly '~standard': {
    readonly validate: (
      value: unknown,
    ) =>
      | { readonly value: Message; readonly issues?: undefined }
      | { readonly issues: readonly { readonly message: string }[] }
      | Promise<unknown>
  }
}

/** Is told to whoever asked, in the exchange's own words. */
export class Refusal extends Error {
  override readonly name = 'Refusal'
}

export function readMessage<Message>(form: Form<Message>, value: unknown): Message {
  const result = form['~standard'].validate(value)
  if ('value' in result) return result.value
  throw new Refusal('Failed to deserialize the JSON body into the target type')
}
