import { expect, test } from 'vitest'
import { jobForms, jobIn } from './fieldJob'

test.each(jobForms.flatMap(([form, code, ...works]) => works.map(work => [work, code, form] as const)))('"%s" is a job of type %s', (work, code, form) => {
  expect(jobIn(work)).toMatchObject({ code, verb: form.exec(work)?.[0] })
})
