import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { PortalService } from './portal-service';

describe('a portal service', () => {
  const appData = {
    getWsUrl: (path: string) => `https://portal${path}`,
    getTaWsUrl: (path: string) => `https://ta${path}`,
  };
  const security = (options?: ConstructorParameters<typeof PortalService>[1]) =>
    TestBed.runInInjectionContext(() => new PortalService('/mobileSecurityServer', options));
  const sent = () => TestBed.inject(HttpTestingController).expectOne(() => true);
  const place = { latitude: 41.9, longitude: 0 };

  beforeEach(() => {
    const http = [provideHttpClient(), provideHttpClientTesting()];
    TestBed.configureTestingModule({
      providers: [...http, { provide: AppDataService, useValue: appData }],
    });
  });

  it('posts an empty record to its own server where there are no arguments', () => {
    void security({ server: 'ta' }).post('getLocaleList', { reply: 'list' })();
    expect(sent().request).toMatchObject({
      url: 'https://ta/mobileSecurityServer/getLocaleList',
      body: {},
    });
  });

  it('puts the fields of a GET into the query', () => {
    void security().get('getWeather')(place);
    expect(sent().request).toMatchObject({
      method: 'GET',
      url: 'https://portal/mobileSecurityServer/getWeather?latitude=41.9&longitude=0',
    });
  });

  it("encodes a form, and keeps the service's other headers", () => {
    const headers = { 'Content-Type': 'application/json', Authorization: 'Bearer 5' };
    const service = security({ http: () => ({ headers, observe: 'body', responseType: 'json' }) });
    const login = service.post('loginPostEncode', { encoding: 'form' });
    void login({ userName: 'a&b', focus: null, token: '1+1' });
    const { request } = sent();
    expect(request.body).toBe('userName=a%26b&token=1%2B1');
    expect(request.headers.get('Content-Type')).toBe('application/x-www-form-urlencoded');
    expect(request.headers.get('Authorization')).toBe('Bearer 5');
  });

  it('aborts a request at its time limit', async () => {
    const reply = security().post('getWeather')(place, { timeoutMs: 1 });
    const request = sent();
    await expect(reply).rejects.toMatchObject({ name: 'TimeoutError' });
    expect(request.cancelled).toBe(true);
  });
});
