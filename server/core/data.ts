import type { AmountField, CodeOrTextField, FlagField, NumberField } from '../../src/domain/fields'
import type { PageResult } from '../../src/domain/operation'

/** The names of all fields in a union of records, and the type of one of them. */
type NameIn<Records> = Records extends object ? keyof Records & string : never
type ValueIn<Records, Name extends string> = Records extends { [One in Name]?: infer Value } ? Value : never

type ReceivedNumber<Name, Value> =
  Value extends '' ? never
    : string extends Value ? (Name extends CodeOrTextField ? string : number)
      : Value extends `${infer Code extends number}` ? Code : Value

/** `checkInput` turns values into texts or numbers, as `domain/fields` says for their names. */
type ReceivedValue<Name, Value> =
  Value extends object ? Received<Value>
    : Value extends null | undefined ? never
      : Name extends NumberField ? ReceivedNumber<Name, Value>
        : Name extends AmountField | FlagField ? Value
          : Value extends string ? Value : string

/** What a handler gets of the data that an operation takes. Any field can be missing, whatever the app sends; a plain text comes as `text`. */
export type Received<Data> =
  [Data] extends [readonly (infer One)[]] ? (One extends object ? Received<One> : One)[]
    : [Data] extends [object] ? { [Name in NameIn<Data>]?: ReceivedValue<Name, ValueIn<Data, Name>> }
      : Data extends string ? { text?: string } : Data

type SentValue<Value> =
  Value extends readonly (infer One)[] ? SentValue<One>[]
    : Value extends object ? { [Name in keyof Value]: SentValue<Value[Name]> | null | undefined }
      : string extends Value ? string | number
        : Value extends boolean ? boolean | number : Value

/** What a handler can answer so that the app reads this type: all its fields, with or without a value. A list may come page by page. */
export type Sent<Answer> =
  unknown extends Answer ? unknown
    : SentValue<Answer> | (Answer extends readonly (infer One)[] ? PageResult<SentValue<One>> : never)
