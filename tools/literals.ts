/*
 * Collects the quoted texts of a source folder and sorts them by use: translation keys, plain
 * texts, and beginnings of texts put together at run time. Scripts are walked with the TypeScript
 * parser and templates with Angular's, and a template written inside a script is passed from the
 * first to the second. Both ways yield the same Literal records, whose place names file and line.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  type AST,
  ASTWithSource,
  type BindingPipe,
  CombinedRecursiveAstVisitor,
  Conditional,
  LiteralPrimitive,
  ParenthesizedExpression,
  parseTemplate,
  type TemplateLiteral,
  tmplAstVisitAll,
  type TmplAstTextAttribute,
} from '@angular/compiler';
import ts from 'typescript';

/** A quoted text in code. */
export interface Literal {
  text: string;
  /** A key given to the translation, any other text, or the beginning of a text built at run time. */
  use: 'key' | 'plain' | 'beginning';
  place: string;
}

/**
 * Matches the end of the called expression, such as `this.translate.instant` or
 * `translateService?.get`, in upper or lower case.
 */
const TRANSLATING_CALL = /translat\w*\??\.(instant|get|getAsync|stream|translate)$/i;

/** Every quoted text in the code of a folder, its tests left out. */
export function usedLiterals(folder: string): Literal[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' }).flatMap((name) => {
    const file = join(folder, name);
    if (file.endsWith('.html')) return templateLiterals(readFileSync(file, 'utf8'), file);
    if (!file.endsWith('.ts') || /\.(test|d)\.ts$/.test(file)) return [];
    return codeLiterals(readFileSync(file, 'utf8'), file);
  });
}

export function codeLiterals(code: string, file: string): Literal[] {
  // The last argument sets the parent links, which isTranslated and isBeginning read.
  const source = ts.createSourceFile(file, code, ts.ScriptTarget.Latest, true);
  const found: Literal[] = [];

  const visit = (node: ts.Node): void => {
    // Module paths and literal types are quoted too but are no texts of the app, so these nodes
    // are left with all they contain. An `export const` is a different kind of node and is still
    // visited.
    if (ts.isImportDeclaration(node) || ts.isExportDeclaration(node) || ts.isTypeNode(node)) return;
    const line = source.getLineAndCharacterOfPosition(node.getStart()).line + 1;
    const add = (text: string, use: Literal['use']) =>
      found.push({ text, use, place: `${file}:${line}` });

    // An inline template is parsed as markup, with its lines counted from that of the property.
    // Returning here keeps the whole markup from being added as one plain text.
    if (ts.isPropertyAssignment(node) && node.name.getText() === 'template') {
      if (!ts.isStringLiteralLike(node.initializer)) return;
      found.push(...templateLiterals(node.initializer.text, file, line));
      return;
    }
    if (ts.isStringLiteralLike(node)) {
      if (isBeginning(node)) add(node.text, 'beginning');
      else add(node.text, isTranslated(node) ? 'key' : 'plain');
    }
    // For `common.${day}` this adds "common.". The walk then goes on into the inserted
    // expressions, which may hold literals of their own.
    if (ts.isTemplateExpression(node)) add(node.head.text, 'beginning');
    ts.forEachChild(node, visit);
  };
  visit(source);
  return found;
}

/**
 * Only the first argument counts as a key; a text in a later argument is plain.
 */
function isTranslated(literal: ts.Node): boolean {
  const call = literal.parent;
  return (
    ts.isCallExpression(call) &&
    call.arguments[0] === literal &&
    TRANSLATING_CALL.test(call.expression.getText())
  );
}

/** The left side of a "+". */
function isBeginning(literal: ts.Node): boolean {
  // In 'a.' + b + 'c' the sum is grouped from the left, so 'a.' is a beginning, while 'c' stands
  // on the right and is plain.
  const sum = literal.parent;
  return (
    ts.isBinaryExpression(sum) &&
    sum.operatorToken.kind === ts.SyntaxKind.PlusToken &&
    sum.left === literal
  );
}

/** The quoted texts of a template: in its expressions, and as the plain values of attributes. */
function templateLiterals(template: string, file: string, firstLine = 1): Literal[] {
  const visitor = new LiteralFinder(template, file, firstLine);
  tmplAstVisitAll(visitor, parseTemplate(template, file).nodes);
  return visitor.found;
}

class LiteralFinder extends CombinedRecursiveAstVisitor {
  readonly found: Literal[] = [];
  /**
   * Holds the nodes themselves, not their texts: the same text may be a key in one place and plain
   * in another.
   */
  private readonly keys = new Set<AST>();

  constructor(
    private readonly template: string,
    private readonly file: string,
    private readonly firstLine: number,
  ) {
    super();
  }

  /**
   * The keys are noted before the visit goes down into the pipe, since visitLiteralPrimitive looks
   * them up on arrival.
   */
  override visitPipe(pipe: BindingPipe, context: unknown): void {
    if (pipe.name === 'translate') for (const key of outcomes(pipe.exp)) this.keys.add(key);
    super.visitPipe(pipe, context);
  }

  /**
   * Numbers, booleans, null and undefined are literals here as well, and are passed over.
   */
  override visitLiteralPrimitive(literal: LiteralPrimitive): void {
    if (typeof literal.value !== 'string') return;
    this.add(literal.value, this.keys.has(literal) ? 'key' : 'plain', literal.sourceSpan.start);
  }

  override visitTemplateLiteral(literal: TemplateLiteral, context: unknown): void {
    this.add(literal.elements[0].text, 'beginning', literal.sourceSpan.start);
    super.visitTemplateLiteral(literal, context);
  }

  override visitTextAttribute(attribute: TmplAstTextAttribute): void {
    this.add(attribute.value, 'plain', attribute.sourceSpan.start.offset);
  }

  private add(text: string, use: Literal['use'], position: number): void {
    // Splitting the text before the position gives one piece more than it has line breaks, hence
    // the minus one: with firstLine 10 and two breaks before it, the result is 10 + 3 - 1 = 12.
    const line = this.firstLine + this.template.slice(0, position).split('\n').length - 1;
    this.found.push({ text, use, place: `${this.file}:${line}` });
  }
}

/** The possible values of an expression: both branches of a condition, else the expression itself. */
function outcomes(expression: AST): AST[] {
  // Wrappers and parentheses are taken off so that the set holds the very literal nodes the
  // visitor meets. For `(open ? 'a' : 'b') | translate` both 'a' and 'b' become keys, and nested
  // conditions are followed in the same way.
  if (expression instanceof ASTWithSource) return outcomes(expression.ast);
  if (expression instanceof ParenthesizedExpression) return outcomes(expression.expression);
  if (expression instanceof Conditional)
    return [...outcomes(expression.trueExp), ...outcomes(expression.falseExp)];
  return [expression];
}
