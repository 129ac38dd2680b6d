/**
 * `npm run calls`: writes what editors show while one types a call, src/net/calls.ts, from the protocol.
 * Calls that a client makes in its own way are left to it.
 */
import { execFileSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { areaCalls, isFieldReply, operationName } from '../src/net/derivedCalls';
import { LogicClient } from '../src/net/LogicClient';
import { TeamClient } from '../src/net/TeamClient';
import { type ApiRoute, serviceProto } from '../src/protocols';
import { schemaPath } from '../src/protocols/proto';
import * as records from '../src/protocols/records';
import type { PropertyNode, TypeNode } from '../src/protocols/schema';

const FILE = fileURLToPath(new URL('../src/net/calls.ts', import.meta.url));
/** Some records go by two names; the first will do. */
const recordNames = new Map<TypeNode, string>(
  Object.entries(records)
    .reverse()
    .map(([name, { node }]) => [node, name]),
);

/** Null for what the schema leaves free. */
function typeText(node: TypeNode): string | null {
  const name = recordNames.get(node);
  if (name) return `records.${name}`;
  if (node.type === 'Array') {
    const element = typeText(node.elementType);
    return element && `${element}[]`;
  }
  return ['Number', 'String', 'Boolean'].includes(node.type) ? node.type.toLowerCase() : null;
}

function operationText(route: ApiRoute): string {
  const request = serviceProto.types[schemaPath(route, 'Req')];
  const fields = request?.type === 'Interface' ? (request.properties ?? []) : [];
  const parameter = ({ name, type, optional }: PropertyNode) =>
    `${name}${optional ? '?' : ''}: ${typeText(type) ?? `Req<'${route}'>['${name}']`}`;
  const result = `${isFieldReply(route) ? 'Field' : 'Reply'}<'${route}'>`;
  return `${operationName(route)}(${fields.map(parameter).join(', ')}): ${result};`;
}

/** The calls that the class doesn't make by itself. */
function callsOf(server: string, { prototype }: { prototype: object }): string {
  const derived = areaCalls(server).filter((route) => !Object.hasOwn(prototype, operationName(route)));
  return `${server}: {\n${derived.map(operationText).join('\n')}\n};`;
}

export function callsText(): string {
  const text = [
    '// Written by `npm run calls` from the protocol.',
    `import type { Req } from '../protocols';`,
    `import type * as records from '../protocols/records';`,
    `import type { Field, Reply } from './derivedCalls';\n`,
    'export interface ServerCalls {',
    callsOf('logic', LogicClient),
    callsOf('team', TeamClient),
    '}',
  ].join('\n');
  return execFileSync('npx', ['biome', 'format', `--stdin-file-path=${FILE}`], { input: text, encoding: 'utf8' });
}

if (import.meta.url === pathToFileURL(process.argv[1]!).href) writeFileSync(FILE, callsText());
